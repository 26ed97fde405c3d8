/*
 * Shows a looping figure when its one reaction fires, then removes what it replaces: one object is
 * deactivated, the other loses only its renderer.
 */
namespace Nookery.Game;

/// <summary>Two still things become one that moves.</summary>
public sealed class Level22 : Component, IRoomScript
{
    const string Flowing = "31_idle";

    public Skeleton anim;
    public SceneObject obj;
    public SpriteRenderer sprite;

    public void Declare(Needs needs)
    {
        needs.Reaction(OnPlace);
        needs.Figure(anim).Clips(Flowing);
    }

    public void OnPlace()
    {
        anim.Show(Flowing, loop: true);
        obj.SetActive(false);
        sprite.Enabled = false;
    }
}
