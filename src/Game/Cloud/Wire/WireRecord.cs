using System.Reflection;
using System.Text;

namespace Nookery.Game;

/// <summary>A record's members in the order of their field numbers, from 1. A null stands for a number that is not used.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class WireFieldsAttribute(params string?[] members) : Attribute
{
    public string?[] Members { get; } = members;
}

/// <summary>
/// What travels to and from the cloud. It does so as JSON, but each record has a binary form as well: for every member that differs from
/// its starting value a tag (the field number times 8, plus the kind of value), then the value.
/// </summary>
[WireFields]
public abstract class WireRecord
{
    const int Number = 0, EightBytes = 1, Counted = 2, FourBytes = 5;

    IEnumerable<(int Tag, PropertyInfo Member)> Fields =>
        from entry in GetType().GetCustomAttribute<WireFieldsAttribute>()!.Members.Index()
        where entry.Item is not null
        let member = GetType().GetProperty(entry.Item!)!
        let isNumber = member.PropertyType.IsValueType
        select ((entry.Index + 1) * 8 + (isNumber ? Number : Counted), member);

    public static T Parse<T>(byte[] bytes) where T : WireRecord, new() => (T)new T().Merged(bytes);

    public WireRecord Clone() => Blank(GetType()).Merged(ToByteArray());

    public int CalculateSize() => ToByteArray().Length;

    public byte[] ToByteArray()
    {
        using var bytes = new MemoryStream();
        WriteTo(bytes);
        return bytes.ToArray();
    }

    public void WriteTo(Stream output)
    {
        using var writer = new BinaryWriter(output, Encoding.UTF8, leaveOpen: true);
        var blank = Blank(GetType());
        foreach (var (tag, member) in Fields)
        {
            var held = member.GetValue(this);
            if (held is null || held.Equals(member.GetValue(blank)))
                continue;

            foreach (var value in held as IEnumerable<object> ?? [held])
            {
                writer.Write7BitEncodedInt(tag);
                Write(writer, value);
            }
        }
    }

    /// <summary>Takes over what the other record has set. A list grows, and an inner record is merged in turn.</summary>
    public void MergeFrom(WireRecord other) =>
        Merged(other.GetType() == GetType() ? other.ToByteArray() : throw new ArgumentException("The record is of another kind."));

    /// <summary>Passes over unknown fields. Throws an <see cref="InvalidDataException"/> for damaged bytes.</summary>
    public void MergeFrom(Stream input)
    {
        using var bytes = new MemoryStream();
        input.CopyTo(bytes);
        Merged(bytes.ToArray());
    }

    public override bool Equals(object? obj) =>
        obj is WireRecord other && other.GetType() == GetType() && other.ToByteArray().SequenceEqual(ToByteArray());

    public override int GetHashCode() => ToByteArray().Aggregate(0, HashCode.Combine);

    static WireRecord Blank(Type kind) => (WireRecord)Activator.CreateInstance(kind)!;

    static void Write(BinaryWriter writer, object value)
    {
        if (value is string text)
        {
            writer.Write(text);
        }
        else if (value is WireRecord inner)
        {
            writer.Write7BitEncodedInt(inner.CalculateSize());
            writer.Write(inner.ToByteArray());
        }
        else
        {
            writer.Write7BitEncodedInt64(Convert.ToInt64(value));
        }
    }

    static object Read(BinaryReader reader, int tag)
    {
        return (tag < 8 ? -1 : tag % 8) switch
        {
            Number => reader.Read7BitEncodedInt64(),
            Counted => Bytes(reader.Read7BitEncodedInt()),
            EightBytes => Bytes(8),
            FourBytes => Bytes(4),
            _ => throw new FormatException(),
        };

        byte[] Bytes(int count) =>
            (uint)count <= reader.BaseStream.Length - reader.BaseStream.Position ? reader.ReadBytes(count) : throw new FormatException();
    }

    WireRecord Merged(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        var members = Fields.ToDictionary();
        try
        {
            while (reader.BaseStream.Position < bytes.Length)
            {
                var tag = reader.Read7BitEncodedInt();
                var value = Read(reader, tag);
                if (members.TryGetValue(tag, out var member))
                    Take(member, value);
            }
        }
        catch (Exception error) when (error is FormatException or EndOfStreamException)
        {
            throw new InvalidDataException($"The bytes are no {GetType().Name}.");
        }

        return this;
    }

    void Take(PropertyInfo member, object value)
    {
        var (kind, held) = (member.PropertyType, member.GetValue(this));
        if (value is long number)
            member.SetValue(this, kind == typeof(int) ? (int)number : (object)(number != 0));
        else if (kind == typeof(string))
            member.SetValue(this, Encoding.UTF8.GetString((byte[])value));
        else if (held is System.Collections.IList list)
            list.Add(Blank(kind.GenericTypeArguments[0]).Merged((byte[])value));
        else
            member.SetValue(this, (held as WireRecord ?? Blank(kind)).Merged((byte[])value));
    }
}
