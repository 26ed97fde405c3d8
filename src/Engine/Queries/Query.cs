namespace Nookery.Engine;

/// <summary>Finds colliders. The forms that find several empty and fill the caller's list, so no query makes garbage.</summary>
public static class Query
{
    const float Endless = float.MaxValue;

    static readonly List<FlatCollider> colliders = [];
    static readonly List<Hit> hits = [];

    /// <summary>What a camera shows at a screen point: the topmost flat collider, or else the nearest solid one.</summary>
    public static Collider? Under(Camera camera, Vector2 screenPoint, Layer layers = Layer.Room) =>
        At(camera.ScreenToWorld(screenPoint).XY(), layers) ?? Along(camera.ScreenRay(screenPoint), layers: layers)?.Collider;

    /// <summary>The topmost flat collider at a point of the world.</summary>
    public static FlatCollider? At(Vector2 point, Layer layers = Layer.Room) => Within(point, 0, layers);

    /// <summary>The flat colliders at a point of the world, topmost first.</summary>
    public static List<FlatCollider> AllAt(Vector2 point, List<FlatCollider> found, Layer layers = Layer.Room) =>
        AllWithin(point, 0, found, layers);

    /// <summary>The topmost flat collider that reaches into a circle.</summary>
    public static FlatCollider? Within(Vector2 centre, float radius, Layer layers = Layer.Room) =>
        AllWithin(centre, radius, colliders, layers) is [var topmost, ..] ? topmost : null;

    /// <summary>The flat colliders that reach into a circle, topmost first.</summary>
    public static List<FlatCollider> AllWithin(Vector2 centre, float radius, List<FlatCollider> found, Layer layers = Layer.Room)
    {
        found.Clear();
        foreach (var collider in FlatCollider.Running)
        {
            if (!collider.IsOn(layers) || collider.DistanceTo(centre) > radius)
                continue;

            var place = found.Count;
            while (place > 0 && HeightOf(found[place - 1]).CompareTo(HeightOf(collider)) <= 0)
                place--;
            found.Insert(place, collider);
        }

        return found;
    }

    /// <summary>The first solid collider along a ray. With a radius the ray is thick, and a hit's point lies on its middle line.</summary>
    public static Hit? Along(Ray ray, float radius = 0, float length = Endless, Layer layers = Layer.Room) =>
        AllAlong(ray, hits, radius, length, layers) is [var first, ..] ? first : null;

    /// <summary>The solid colliders along a ray, nearest first.</summary>
    public static List<Hit> AllAlong(Ray ray, List<Hit> found, float radius = 0, float length = Endless, Layer layers = Layer.Room)
    {
        found.Clear();
        foreach (var collider in SolidCollider.Running)
        {
            if (collider.IsOn(layers) && collider.DistanceAlong(ray, radius) is var distance && distance <= length)
                Insert(found, new(collider, ray.At(distance), distance));
        }

        return found;
    }

    static void Insert(List<Hit> found, Hit hit)
    {
        var place = found.Count;
        while (place > 0 && found[place - 1].Distance > hit.Distance)
            place--;
        found.Insert(place, hit);
    }

    /// <summary>The order in which cameras draw; a collider lies where the first renderer in its branch does.</summary>
    static (int Layer, int Order, float Nearness) HeightOf(Collider collider)
    {
        var renderer = collider.Object.GetInChildren<Renderer>(includeInactive: false);
        return ((int)(renderer?.sortingLayer ?? default), renderer?.sortingOrder ?? 0, -collider.Object.Position.Z);
    }
}
