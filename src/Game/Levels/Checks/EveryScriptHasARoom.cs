namespace Nookery.Game;

/// <summary>The build's rule that each script stands in a room that can be played, since only there is it checked and tested.</summary>
sealed class EveryScriptHasARoom : IContentRule
{
    static readonly string[] spawnedByTasks = ["Object/Cockroach", "MapInteraction/trash-can"];

    /// <summary>Scripts of VIP rooms that are still to be drawn. They have never run.</summary>
    static readonly Type[] awaitingRooms =
    [
        typeof(IntroVip21), typeof(Vip12_Intro), typeof(Vip13_Intro), typeof(Vip17_Intro), typeof(Vip26_Intro), typeof(Level5009Ending),
        typeof(Level5010), typeof(Level5011), typeof(Level5012), typeof(Level5013), typeof(Level5014), typeof(Level5015),
        typeof(Level5016), typeof(Level5017), typeof(Level5018), typeof(Level5019), typeof(Level5020), typeof(Level5021),
        typeof(Level5022), typeof(Level5023), typeof(Level5024), typeof(Level5025), typeof(Level5026), typeof(Level5027),
        typeof(Level5028), typeof(Level5029), typeof(Level5030), typeof(Level5031), typeof(Level5033), typeof(Level5034),
        typeof(Level5035), typeof(Level5037), typeof(Level5038), typeof(Level_5009), typeof(Cupid),
    ];

    public IEnumerable<Problem> Check()
    {
        var rooms = LevelContainerSO.Catalogues.SelectMany(key => Content.Find<LevelContainerSO>(key)?.infoLevels ?? []);
        var standing = rooms.Select(room => room.downloadInfo.key).Concat(spawnedByTasks)
            .SelectMany(key => Content.Find<Template>(key)?.Root.GetAllInChildren<IRoomScript>() ?? [])
            .Select(script => script.GetType()).ToHashSet();

        return from type in KnownClasses.All
               where type.IsAssignableTo(typeof(IRoomScript)) && !type.IsAbstract && type.Assembly == GetType().Assembly
               where !standing.Any(type.IsAssignableFrom) && !awaitingRooms.Contains(type)
               select new Problem("records/LevelContainerSO.xml", 1, $"the script {type.Name} stands in no room of a catalogue");
    }
}
