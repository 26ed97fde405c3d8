namespace Nookery.Desktop.Tests;

/// <summary>A picture to look at: red, green and blue from 0 to 1 for each pixel, counted from the top left.</summary>
public sealed record Photo(int Width, int Height, Func<int, int, Vector3> At)
{
    public int ColourCount => Points.Select(p => At(p.X, p.Y)).Distinct().Count();

    IEnumerable<(int X, int Y)> Points => Enumerable.Range(0, Width * Height).Select(i => (i % Width, i / Width));

    public static Photo Of(Texture texture) => new(texture.Width, texture.Height, (x, y) =>
    {
        var pixel = texture.Pixels[y * texture.Width + x];
        return new Vector3(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255) / 255;
    });

    public void Expect(int x, int y, Color colour)
    {
        var seen = At(x, y);
        Assert.True(Vector3.Distance(seen, new(colour.R, colour.G, colour.B)) < 0.02f, $"({x}, {y}) shows {seen}, not {colour}.");
    }
}
