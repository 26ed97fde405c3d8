using System.Runtime.InteropServices;

namespace Nookery.Engine;

/// <summary>A vertex follows one bone, and by <paramref name="Share"/> another instead.</summary>
public readonly record struct SkinWeight(ushort Bone, ushort Other, float Share);

/// <summary>How the vertices of a mesh hang on bones.</summary>
[AssetKind("skin")]
public sealed class Skin(Matrix4x4[] toBones, SkinWeight[] weights) : Asset
{
    /// <summary>For each bone at rest, what turns the mesh's points into the bone's own.</summary>
    public Matrix4x4[] ToBones => toBones;

    /// <summary>One for each vertex.</summary>
    public SkinWeight[] Weights => weights;

    public static Skin Read(byte[] bytes)
    {
        var split = sizeof(int) + BitConverter.ToInt32(bytes);
        var toBones = MemoryMarshal.Cast<byte, Matrix4x4>(bytes.AsSpan(sizeof(int)..split)).ToArray();
        var weights = MemoryMarshal.Cast<byte, SkinWeight>(bytes.AsSpan(split)).ToArray();
        return weights.All(weight => Math.Max(weight.Bone, weight.Other) < toBones.Length)
            ? new(toBones, weights)
            : throw new InvalidDataException("not a skin");
    }

    public byte[] Write()
    {
        var bones = MemoryMarshal.AsBytes(toBones.AsSpan());
        return [.. BitConverter.GetBytes(bones.Length), .. bones, .. MemoryMarshal.AsBytes(weights.AsSpan())];
    }
}
