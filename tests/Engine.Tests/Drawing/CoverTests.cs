/*
 * Checks wiping a sprite clean with a brush, the share reported through onWiped, and the area
 * marked for upload. The constructor prepares a dust sprite cut from a larger atlas, and the cover
 * works on a texture of its own, so the atlas must stay intact.
 */
namespace Nookery.Engine.Tests;

public sealed class CoverTests : IDisposable
{
    readonly GameHost host = new();
    readonly Texture atlas = new(300, 200);
    readonly SpriteRenderer dust = new SceneObject("dust").Add<SpriteRenderer>();
    readonly Cover cover;

    // The sprite is the right two thirds of the atlas, and only its upper half is painted.
    public CoverTests()
    {
        atlas.Pixels.AsSpan(0, 300 * 100).Fill(uint.MaxValue);
        dust.sprite = new(atlas, new(100, 0, 200, 200));
        cover = dust.Object.Add<Cover>();
        cover.brush = new(atlas, new(0, 0, 10, 10));
        cover.brushSize = new(50);
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Points count in pixels from the sprite's top left, and 200 * 100 = 20000 pixels are painted.
    /// The first hole hits the bare lower half and reports nothing; the second clears 50 * 50, or
    /// 0.125, and its repeat is silent. Each stroke then finishes a band 50 high, giving 0.5 and 1.
    /// </summary>
    [Fact]
    public void The_share_counts_each_painted_pixel_once_and_returns_to_nothing()
    {
        List<float> shares = [];
        cover.onWiped.Add(shares.Add);

        cover.WipeHole(new(100, 150));
        cover.WipeHole(new(25, 25));
        cover.WipeHole(new(25, 25));
        cover.WipeStroke(new(-500, 25), new(900, 25));
        cover.WipeStroke(new(0, 75), new(200, 75));
        Assert.All(dust.sprite!.Texture.Pixels, pixel => Assert.Equal(0u, pixel));

        cover.Restore();
        Assert.Equal([0.125f, 0.5f, 1, 0], shares);
        // Index 100 is the sprite's first pixel within the atlas.
        Assert.Equal((uint.MaxValue, uint.MaxValue), (dust.sprite.Texture.Pixels[0], atlas.Pixels[100]));
    }

    [Fact]
    public void A_touch_wipes_under_the_finger_and_marks_only_that_area_for_upload()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        dust.Object.Position = new(3, 1, 5);
        dust.Object.LocalScale = new(2);
        cover.brush = null;

        // At scale 2 the dust covers x 1 to 5 and y -1 to 3, so the point 2, 2 lies a quarter in
        // from the left and top: pixel 50, 50.
        cover.WipeHole(cover.PointAtScreen(camera.WorldToScreen(new(2, 2, 0)).XY()));

        var texture = dust.sprite!.Texture;
        Assert.Equal(new(25, 25, 50, 50), texture.ChangedArea);
        // The second pixel lies inside the changed square but near its corner, where the hole cut
        // without a brush does not reach.
        Assert.Equal((0u, uint.MaxValue), (texture.Pixels[50 * 200 + 50], texture.Pixels[26 * 200 + 26]));
    }
}
