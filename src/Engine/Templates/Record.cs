namespace Nookery.Engine;

/// <summary>
/// Authored data that belongs to no object: a file whose root element is the class, with fields set as a component's are.
/// </summary>
[AssetKind("record")]
public abstract class Record : Asset
{
    public static Record Read(byte[] xml)
    {
        var binder = new Binder(isStrict: false);
        var record = binder.ReadRecord(Template.ParseXml(xml));
        binder.LogProblems();
        return record ?? throw new InvalidDataException("its class is unknown");
    }
}
