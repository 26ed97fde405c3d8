namespace Nookery.Game;

/// <summary>An item's place among those that it waits for and those that wait for it. Measures are -1 until they are worked out.</summary>
public sealed class TreeNode
{
    public const int RootId = -100;

    /// <summary>Makes the node of an item and gives it to the item; without one, the root.</summary>
    public TreeNode(ItemBase? item)
    {
        this.item = item;
        adjustedDepth = item?.minimumOrder ?? -1;
        item?.treeNode = this;
    }

    public ItemBase? item { get; }

    public int id => item?.id ?? RootId;

    public List<TreeNode> children { get; } = [];

    public List<TreeNode> parents { get; } = [];

    /// <summary>The length of the longest chain of items that come before it.</summary>
    public int depth { get; set; } = -1;

    /// <summary>How much deeper its deepest descendant lies.</summary>
    public int height { get; set; } = -1;

    /// <summary>Like the depth, but never less than the item's <c>minimumOrder</c>.</summary>
    public int adjustedDepth { get; set; }

    public int adjustedHeight { get; set; } = -1;

    /// <summary>32-bit FNV-1a over the text's UTF-16 units: unlike the runtime's hash, it is the same in every run.</summary>
    public static int StringToHash(string text) => (int)text.Aggregate(2166136261, (hash, unit) => (hash ^ unit) * 16777619);
}
