namespace Nookery.Game;

/// <summary>A fallen leaf: it fades in, lies until the broom comes, and flies off in an arc.</summary>
public sealed class ItemLeaf : Component
{
    const float Gravity = -6;

    /// <summary>It takes one of these by chance.</summary>
    public List<Sprite> sprites = [];

    public SpriteRenderer content;

    FlatCollider? col;

    /// <summary>It is still on the ground.</summary>
    public bool active { get; private set; }

    /// <summary>It has faded in.</summary>
    public bool doneFirst { get; private set; }

    public bool CanBeSwept => active && doneFirst;

    public void Initialize()
    {
        (content.sprite, content.Opacity, col) = (Dice.Pick(sprites), 0, Get<FlatCollider>());
        Object.Angles = Vector3.UnitZ * Dice.Range(0f, 360);
        (active, doneFirst) = (true, false);
        ActiveCollider(false);
        content.FadeTo(1, seconds: 0.5f).After(Dice.Range(3, 3.5f)).Then(() => doneFirst = true);
    }

    public void OnSwept(Vector2 flyDir, float flySpeed, float fadeTime, float verticalForce)
    {
        if (!CanBeSwept)
            return;

        active = false;
        ActiveCollider(false);
        Run(Fly(flyDir.Unit() * flySpeed + Vector2.UnitY * verticalForce, fadeTime));
    }

    public void ActiveCollider(bool isActive) => col?.Enabled = isActive;

    IEnumerator<Wait> Fly(Vector2 velocity, float seconds)
    {
        for (var elapsed = 0f; elapsed < seconds; elapsed += Time.Delta)
        {
            Object.Position += (velocity * Time.Delta).WithZ(0);
            velocity.Y += Gravity * Time.Delta;
            content.Opacity = 1 - elapsed / seconds;
            yield return Wait.Frame;
        }

        content.Opacity = 0;
        Object.SetActive(false);
    }
}
