namespace Nookery.ContentBuilder;

/// <summary>Knows how to put one kind of content before a camera for the picture command. Deriving is all it takes to be found.</summary>
public abstract class Stage
{
    /// <summary>Solid things are seen from this far above, in degrees, as in a solid room.</summary>
    internal const float SolidTilt = 30;

    /// <summary>Of the stages that take a key, the highest gets it.</summary>
    public virtual int Priority => 0;

    /// <summary>Asked inside a host that holds the built content.</summary>
    public abstract bool Takes(string key);

    /// <summary>Builds the scene in a fresh host, which is then stepped to the wanted time and painted.</summary>
    public abstract void SetUp(string key, PictureOptions options);

    /// <summary>Adds a camera that sees all of an object: a flat one pixel for pixel if it fits, a solid one from above.</summary>
    protected static Camera Frame(SceneObject subject)
    {
        var camera = new SceneObject("camera").Add<Camera>();
        var renderers = subject.GetAllInChildren<Renderer>(includeInactive: false).FindAll(each => each.Bounds.Size != Vector3.Zero);
        if (renderers.Count == 0)
            return camera;

        var isSolid = renderers.Exists(renderer => renderer is MeshRenderer);
        camera.Object.LocalAngles = new Vector3(isSolid ? SolidTilt : 0, 0, 0);

        var toView = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(camera.Object.Rotation));
        var seen = renderers.Select(renderer => renderer.LocalBounds.Transformed(renderer.Object.ToWorld * toView))
            .Aggregate((a, b) => a.Including(b));
        var needed = Math.Max(seen.Extents.Y, seen.Extents.X / camera.Aspect);

        camera.size = isSolid ? needed * 1.05f : Math.Max(needed, Screen.Height / Maths.PixelsPerUnit / 2);
        camera.Object.Position = Vector3.Transform(seen.Center with { Z = seen.Min.Z - 10 }, camera.Object.Rotation);
        return camera;
    }
}
