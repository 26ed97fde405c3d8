namespace Nookery.Engine;

/// <summary>The builder's rule for a keyed text: the key exists, and its words fit the box in every language.</summary>
static class TextCheck
{
    /// <summary>Rearranges the objects round the text, which is harmless: a check builds its own.</summary>
    public static IEnumerable<string> FaultsOf(Text text)
    {
        if (text.key.Length == 0)
            return [];

        if (!Languages.Has(text.key))
            return [$"there is no language key \"{text.key}\""];

        var line = new List<SceneObject>();
        for (var obj = text.Object; obj is not null; obj = obj.Parent)
            line.Add(obj);

        // A part that is switched on in play must fit then.
        var hidden = line.FindAll(obj => !obj.IsActive);
        hidden.ForEach(obj => obj.SetActive(true));
        line.ForEach(FitToScreen);

        var before = Languages.Current;
        var laidOut = line.FindLast(obj => obj.Get<Layout>() is not null);
        var tooLong = Languages.Codes.Where(code => !Fits(text, code, laidOut)).ToList();
        Languages.Use(tooLong.FirstOrDefault(before));
        var words = text.text;
        Languages.Use(before);
        hidden.ForEach(obj => obj.SetActive(false));

        var box = text.Rect.Extent;
        return tooLong.Count == 0 ? [] :
        [
            $"\"{text.key}\" at {text.Object.Path} does not fit its box of {box.X:0} x {box.Y:0} in {string.Join(", ", tooLong)} " +
            $"(\"{words}\"): expected a larger box, a lower minSize or a shorter text",
        ];
    }

    static bool Fits(Text text, string language, SceneObject? laidOut)
    {
        Languages.Use(language);
        if (laidOut is not null)
            Layout.Rehearse(laidOut);

        // Empty boxes in place of letters say nothing about the width, and must not fail the build on such a machine.
        return text.Fits || text.LacksFont;
    }

    // Outside play nothing gives a canvas, or a root that stretches with its parent, a size; they get the smallest screen.
    static void FitToScreen(SceneObject obj)
    {
        if (obj.Rect is not { } rect)
            return;

        if (obj.Get<Canvas>() is { } canvas && canvas.Root == canvas)
        {
            rect.Extent = canvas.designSize;
        }
        else if (obj.Parent is null)
        {
            rect.size += new Vector2(Screen.Width, Screen.MinHeight) * (rect.anchorMax - rect.anchorMin);
            rect.anchorMax = rect.anchorMin;
        }
    }
}
