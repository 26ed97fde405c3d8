/*
 * Pins TreeNode.StringToHash to fixed 32-bit FNV-1a values, with a letter above one byte hashed as
 * one unit.
 */
namespace Nookery.Game.Tests;

public sealed class TreeNodeTests
{
    [Theory]
    [InlineData("", 0x811C9DC5)]
    [InlineData("foobar", 0xBF9CF968)]
    [InlineData("ก", 0x03FC9D8C)]
    public void A_name_has_the_same_hash_everywhere_and_wide_letters_count_whole(string name, uint hash) =>
        Assert.Equal((int)hash, TreeNode.StringToHash(name));
}
