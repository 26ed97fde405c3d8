namespace Nookery.Game;

/// <summary>A grid of rewards that draws its cells closer and smaller as they grow in number.</summary>
public class CustomGridLayoutGroup : GridLayout
{
    public float singleItemScale = 1.2f;

    protected override void OnArranged()
    {
        (spacing, var scale) = Parts.Count switch
        {
            1 => (new Vector2(10), singleItemScale),
            3 => (Vector2.Zero, 0.9f),
            4 => (new(-15, 0), 0.7f),
            _ => (new(10), 1),
        };

        for (var i = 0; i < Parts.Count; i++)
            Parts[i].Object.LocalScale = new(scale);
    }
}
