namespace Nookery.Game;

/// <summary>The build's rule that each script stands in a room that can be played, since only there is it checked and tested.</summary>
sealed class EveryScriptHasARoom : IContentRule
{
    static readonly string[] spawnedByTasks = ["Object/Cockroach", "MapInteraction/trash-can"];

    public IEnumerable<Problem> Check()
    {
        var rooms = LevelContainerSO.Catalogues.SelectMany(key => Content.Find<LevelContainerSO>(key)?.infoLevels ?? []);
        var standing = rooms.Select(room => room.downloadInfo.key).Concat(spawnedByTasks)
            .SelectMany(key => Content.Find<Template>(key)?.Root.GetAllInChildren<IRoomScript>() ?? [])
            .Select(script => script.GetType()).ToHashSet();

        return from type in KnownClasses.All
               where type.IsAssignableTo(typeof(IRoomScript)) && !type.IsAbstract && type.Assembly == GetType().Assembly
               where !standing.Any(type.IsAssignableFrom)
               select new Problem("records/LevelContainerSO.xml", 1, $"the script {type.Name} stands in no room of a catalogue");
    }
}
