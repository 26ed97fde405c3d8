namespace Nookery.Game;

/// <summary>The build's rule that the <see cref="UIManager"/> can make every popup and screen that the game may ask for.</summary>
sealed class EveryViewHasATemplate : IContentRule
{
    public IEnumerable<Problem> Check() =>
        Missing(typeof(PopupUI), UIManager.PopupFolder, "popup").Concat(Missing(typeof(ScreenUI), UIManager.ScreenFolder, "screen"));

    static IEnumerable<Problem> Missing(Type kind, string folder, string word) =>
        from type in KnownClasses.All
        where type.IsSubclassOf(kind) && !type.IsAbstract && type.Assembly == kind.Assembly
        let template = Content.Find<Template>(folder + type.Name)
        where template is null || !template.Root.Components.Any(type.IsInstanceOfType)
        select new Problem($"{folder}{type.Name}.xml", 1, $"the {word} {type.Name} needs a template here that has it on its root");
}
