namespace Nookery.Game;

/// <summary>Two still things become one that moves.</summary>
public sealed class Level22 : Component
{
    public Skeleton anim;
    public SceneObject obj;
    public SpriteRenderer sprite;

    public void OnPlace()
    {
        anim.Show("31_idle", loop: true);
        obj.SetActive(false);
        sprite.Enabled = false;
    }
}
