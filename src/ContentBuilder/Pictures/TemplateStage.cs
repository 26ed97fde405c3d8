using System.Xml.Linq;

namespace Nookery.ContentBuilder;

/// <summary>Shows any template: a part of a canvas gets a canvas, and a thing of the room a camera, unless it brings its own.</summary>
public class TemplateStage : Stage
{
    public override bool Takes(string key) => Content.Has<Template>(key);

    public override void SetUp(string key, PictureOptions options)
    {
        var subject = Spawn(key, options);
        if (subject.Rect is null && Camera.Main is null)
            Frame(subject);
    }

    /// <summary>Puts the template in play with the parameters and switches that the command gives.</summary>
    protected static SceneObject Spawn(string key, PictureOptions options)
    {
        var use = new XElement("use", new XAttribute("template", key),
            options.Parameters.Select(pair => new XAttribute(pair.Key, pair.Value)));
        var template = Template.Parse(use.ToString());
        var root = template.Root;

        root.SetActive(true);
        foreach (var (path, isShown) in options.Switches)
        {
            var found = root.Branch().Select(start => start.Find(path)).FirstOrDefault(obj => obj is not null);
            (found ?? throw new UsageException($"\"{key}\" has no object \"{path}\".")).SetActive(isShown);
        }

        if (!options.IsLive)
            root.GetAllInChildren<Component>().FindAll(IsGameBehaviour).ForEach(behaviour => behaviour.Remove());

        var needsCanvas = root.Rect is not null && root.Get<Canvas>() is null;
        return template.Spawn(needsCanvas ? new SceneObject("canvas").Add<Canvas>().Object : null);
    }

    /// <summary>The game's own kinds of button, text or renderer are part of the look, and stay.</summary>
    static bool IsGameBehaviour(Component component)
    {
        var type = component.GetType();
        while (type.Assembly != typeof(Component).Assembly)
            type = type.BaseType!;

        return type == typeof(Component);
    }
}
