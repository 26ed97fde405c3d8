namespace Nookery.Game;

/// <summary>The padlock snaps onto its swinging hasp and the curtain goes into the turning drum.</summary>
public sealed class level1026 : Component, IRoomScript
{
    public SceneObject lockParent;
    public Vector3 posLock, angleLock;
    public SceneObject washingMachine;
    public Vector3 posCurtain, angleCurtain;

    public void Declare(Needs needs)
    {
        needs.Reaction(OnPlaceLock);
        needs.Reaction(OnPlaceCurtain);
    }

    public void OnPlaceLock(SceneObject lockObj) => Attach(lockObj, lockParent, posLock, angleLock);

    public void OnPlaceCurtain(SceneObject curtain) => Attach(curtain, washingMachine, posCurtain, angleCurtain);

    // The scale is set too: the parent may still be squashed from its own landing.
    static void Attach(SceneObject thing, SceneObject parent, Vector3 position, Vector3 angles)
    {
        thing.SetParent(parent);
        (thing.LocalPosition, thing.LocalAngles, thing.LocalScale) = (position, angles, Vector3.One);
    }
}
