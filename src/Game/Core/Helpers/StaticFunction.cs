namespace Nookery.Game;

/// <summary>Helpers for the scene and the interface, and two random reorderings.</summary>
public static class StaticFunction
{
    /// <summary>0 on a 16:9 screen, more on a taller one.</summary>
    public static float DistanceRatioScreen() => 1 / Screen.Aspect - 16 / 9f;

    public static void ChangeLayerRecursive(SceneObject obj, Layer layer) => obj.SetBranchLayer(layer);

    public static bool IsPointerOverUIObject() => Pointers.IsOverCanvas(Input.Pointer);

    public static void Shuffle<T>(IList<T> list) => Dice.Shuffle(list);

    public static void SwapRandomElements<T>(IList<T> list, int swapCount)
    {
        for (var i = 0; i < swapCount && list.Count > 0; i++)
            master.MasterExtention.Swap(list, Dice.Range(0, list.Count), Dice.Range(0, list.Count));
    }

    /// <summary>The rotation that the parent would need for its child to face the target on the ground. Nothing is turned.</summary>
    public static Quaternion RotateParentToTarget(SceneObject parent, SceneObject child, SceneObject target)
    {
        static float Heading(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * Maths.ToDegrees;

        var direction = (target.Position - child.Position).WithY(0).Unit();
        var turn = Maths.Euler(0, direction == Vector3.Zero ? 0 : Heading(direction) - Heading(child.Forward), 0);
        var result = turn * parent.Rotation;
        DebugSystem.Log($"Required Rotation: {turn.ToEuler()}");
        DebugSystem.Log($"Target Rotation Needed: {result.ToEuler()}");
        return result;
    }

    /// <summary>Scrolls a row until the item stands in the middle of the view.</summary>
    public static void ScrollToIndex(CanvasRect item, ScrollView scrollRect, float time, Action? onComplete = null)
    {
        var content = scrollRect.content;
        var x = -Maths.Clamp(item.position.X - scrollRect.Viewport.Extent.X / 2, 0, content.size.X);
        if (time > 0.01f)
        {
            content.SlideXTo(x, time).Then(() => onComplete?.Invoke());
            return;
        }

        content.position = content.position with { X = x };
        onComplete?.Invoke();
    }
}
