namespace Nookery.Engine;

/// <summary>Shows a skinned mesh: one whose parts follow objects below it, its bones. The field <c>mesh</c> stays the rest pose.</summary>
public sealed class SkinRenderer : MeshRenderer
{
    public Skin skin;

    /// <summary>In the skin's order; the first is the root. The part of a bone that is switched off or gone is not shown.</summary>
    public SceneObject[] bones = [];

    Matrix4x4[] poses = [];
    Mesh? rest;
    Mesh? bent;

    protected override Mesh? Shown
    {
        get
        {
            if (mesh is null || mesh.Vertices.Length != skin.Weights.Length || bones.Length != skin.ToBones.Length)
                return mesh;

            if (rest != mesh || poses.Length != bones.Length)
                (rest, bent, poses) = (mesh, new([.. mesh.Vertices], mesh.Indices), new Matrix4x4[bones.Length]);
            if (TakePoses())
                Bend(mesh.Vertices, bent!);

            return bent;
        }
    }

    /// <summary>True when a bone has moved since the last time.</summary>
    bool TakePoses()
    {
        var hasMoved = false;
        for (var i = 0; i < bones.Length; i++)
        {
            // Local poses alone are multiplied, so that carrying the whole thing about bends nothing anew.
            var pose = skin.ToBones[i];
            for (var bone = bones[i]; bone is not null && bone != Object; bone = bone.Parent)
            {
                var scale = bone.Exists() && bone.IsActive ? bone.LocalScale : Vector3.Zero;
                pose *= Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(bone.LocalRotation);
                pose.Translation += bone.LocalPosition;
            }

            hasMoved |= pose != poses[i];
            poses[i] = pose;
        }

        return hasMoved;
    }

    void Bend(MeshVertex[] vertices, Mesh target)
    {
        var weights = skin.Weights;
        for (var i = 0; i < vertices.Length; i++)
        {
            var (bone, other, share) = weights[i];
            var pose = share == 0 ? poses[bone] : Matrix4x4.Lerp(poses[bone], poses[other], share);
            var (position, normal, colour) = vertices[i];
            target.Vertices[i] = new(Vector3.Transform(position, pose), Vector3.TransformNormal(normal, pose).Unit(), colour);
        }

        target.MarkChanged();
    }
}
