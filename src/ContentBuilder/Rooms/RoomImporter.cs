namespace Nookery.ContentBuilder;

/// <summary>Makes a level of room.xml and the room.svg or shapes.xml beside it. See docs/rooms.md.</summary>
public sealed class RoomImporter : Importer
{
    public override string[] Roots => ["room"];

    public override void Import(ImportJob job)
    {
        var plan = new RoomPlan(job.ReadXml());
        RoomBuilder room = job.Exists(job.Beside(SolidRoomBuilder.ShapesFile))
            ? new SolidRoomBuilder(job, plan)
            : new FlatRoomBuilder(job, plan);

        job.Write(job.Key, "template", room.Build());
        job.Label(Path.GetFileName(Path.GetDirectoryName(job.Path))!);
    }
}
