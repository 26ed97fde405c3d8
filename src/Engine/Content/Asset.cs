namespace Nookery.Engine;

/// <summary>
/// Something that the content holds under a key and that all its users share. A class of assets names its
/// <see cref="AssetKindAttribute"/> and has a <c>public static Read(byte[])</c> that throws when the bytes are damaged.
/// </summary>
public abstract class Asset
{
    /// <summary>Empty for one made at run time.</summary>
    public string Key { get; internal set; } = "";

    /// <summary>Its bundle has been let go. It still works for whoever has it, but nobody else will be given it.</summary>
    public bool IsDropped { get; internal set; }

    /// <summary>The last part of the key.</summary>
    public string Name => Key[(Key.LastIndexOf('/') + 1)..];

    public override string ToString() => Key;
}

/// <summary>The ending of the bundle entries that a class of assets is read from: "ui/panel" as a sprite is "ui/panel.sprite".</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AssetKindAttribute(string kind) : Attribute
{
    public string Kind => kind;
}

/// <summary>A table or another plain text.</summary>
[AssetKind("text")]
public sealed class TextAsset(string text) : Asset
{
    public string Text => text;

    public static TextAsset Read(byte[] bytes) => new(System.Text.Encoding.UTF8.GetString(bytes));
}
