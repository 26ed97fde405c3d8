/*
 * Pins eases to their numbers and formulas, so renumbering the enum or changing a curve fails
 * here.
 */
namespace Nookery.Engine.Tests;

public sealed class EaseTests
{
    /// <summary>
    /// Eases 0 and 33 share a curve, t * t * (3 - 2t), which gives 0.0625 * 2.5 = 0.15625 at 0.25.
    /// Values may leave the range from 0 to 1 on the way, as with 23 and 24.
    /// </summary>
    [Theory]
    [InlineData(1, 0.3f, 0.3f)]
    [InlineData(3, 0.5f, 0.70711f)]
    [InlineData(6, 0.25f, 0.4375f)]
    [InlineData(10, 0.75f, 0.9375f)]
    [InlineData(11, 0.5f, 0.0625f)]
    [InlineData(16, 0.25f, 0.015625f)]
    [InlineData(19, 0.75f, 0.984375f)]
    [InlineData(21, 0.4f, 0.8f)]
    [InlineData(23, 0.9f, -0.25f)]
    [InlineData(24, 0.1f, 1.25f)]
    [InlineData(25, 0.6f, 1.11746f)]
    [InlineData(27, 0.5f, 1.0877f)]
    [InlineData(28, 0.25f, -0.09968f)]
    [InlineData(30, 0.5f, 0.765625f)]
    [InlineData(31, 0.25f, 0.1171875f)]
    [InlineData(35, 0.5f, 0.5f)]
    [InlineData(35, 2 / 3f, 0)]
    [InlineData(0, 0.25f, 0.15625f)]
    [InlineData(33, 0.25f, 0.15625f)]
    public void Numbered_eases_follow_their_formulas(int ease, float t, float expected) =>
        Assert.Equal(expected, ((Ease)ease).Evaluate(t), 1e-4f);

    /// <summary>
    /// Compared without tolerance, since tweens must land exactly on their goals.
    /// </summary>
    [Fact]
    public void Every_ease_starts_at_zero_and_ends_at_one() =>
        Assert.All(Enum.GetValues<Ease>(), ease => Assert.Equal((0f, 1f), (ease.Evaluate(0), ease.Evaluate(1))));
}
