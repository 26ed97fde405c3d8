namespace Nookery.Game;

/// <summary>Orders the items of a phase by what they wait for: an item lies deeper than all that must be placed before it.</summary>
public static class ItemTree
{
    /// <summary>Gives every item a fresh <see cref="ItemBase.treeNode"/>. Items that wait for one another leave all depths at -1.</summary>
    public static void UpdateTree(HomeDecorBase? home)
    {
        if (!home.Exists())
        {
            Log.Error("Home or Home Items is null");
            return;
        }

        var root = new TreeNode(null);
        var nodes = home.items.ConvertAll(static item => new TreeNode(item));
        Log.Info($"Node Count: {nodes.Count + 1}");
        SetUpChildrenAndParent(root, nodes);

        // An item that the walk from the root does not reach lies in a cycle, or behind one.
        List<TreeNode> childrenFirst = [];
        if (CheckCycle(root, [], childrenFirst) || childrenFirst.Count <= nodes.Count)
        {
            Log.Error("Exists Cycle In Tree");
            return;
        }

        foreach (var node in Enumerable.Reverse(childrenFirst))
            CalculateDepth(node);
        foreach (var node in childrenFirst)
            (node.height, node.adjustedHeight) = (CalculateHeight(node), AdjustHeight(node));

        home.maxHeight = Math.Max(home.maxHeight, root.adjustedHeight);
    }

    // Items of one id can take each other's slots, so what holds for one of them holds for all.
    static void SetUpChildrenAndParent(TreeNode root, List<TreeNode> nodes)
    {
        var groups = nodes.ToLookup(static node => node.id);
        foreach (var item in nodes.Select(static node => node.item!))
        {
            foreach (var slot in item.dependentPlacements.Where(slot => IsOfAnItem(slot) && IsOtherGroup(slot.id, item, "parent")))
                LinkNodes(groups[slot.id], groups[item.id]);
            foreach (var slot in item.OpenedSlots.Where(slot => item is Item && IsOtherGroup(slot.id, item, "child")))
                LinkNodes(groups[item.id], groups[slot.id]);
        }

        LinkNodes([root], nodes.FindAll(static node => node.parents.Count == 0));

        static bool IsOfAnItem(PlacementBase slot) => slot.Exists() && slot.Get<Closure>() is null;

        bool IsOtherGroup(int id, ItemBase item, string role)
        {
            if (!groups.Contains(id))
                Log.Error($"Not found {role} group with id = {id}");
            return id != item.id;
        }
    }

    static void LinkNodes(IEnumerable<TreeNode> parents, IEnumerable<TreeNode> children)
    {
        foreach (var parent in parents)
        {
            foreach (var child in children.Where(child => !parent.children.Contains(child)))
            {
                parent.children.Add(child);
                child.parents.Add(parent);
            }
        }
    }

    /// <summary>Walks depth first and notes each node when all below it are noted. True if it meets a node of its own path.</summary>
    static bool CheckCycle(TreeNode node, HashSet<TreeNode> met, List<TreeNode> finished)
    {
        if (!met.Add(node))
            return !finished.Contains(node);
        if (node.children.Exists(child => CheckCycle(child, met, finished)))
            return true;

        finished.Add(node);
        return false;
    }

    static int CalculateHeight(TreeNode node) =>
        node.children.Select(child => child.height + child.depth - node.depth).DefaultIfEmpty().Max();

    static int AdjustHeight(TreeNode node) =>
        node.children.Select(child => child.adjustedHeight + child.adjustedDepth - node.adjustedDepth).DefaultIfEmpty().Max();

    /// <summary>Passes a node's depths on to its children. Its parents must have had their turn.</summary>
    static void CalculateDepth(TreeNode node)
    {
        node.adjustedDepth = Math.Max(node.adjustedDepth, node.depth);
        foreach (var child in node.children)
        {
            child.depth = Math.Max(child.depth, node.depth + 1);
            child.adjustedDepth = Math.Max(child.adjustedDepth, node.adjustedDepth + 1);
        }
    }
}
