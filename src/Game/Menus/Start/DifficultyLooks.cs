namespace Nookery.Game;

/// <summary>A part of the start popup that looks different on normal (0), hard (1) and super hard (2) levels.</summary>
public interface IFollowsDifficulty
{
    void SetDifficultyLevel(int difficulty);
}

/// <summary>Gives the image of the same object one sprite for each difficulty.</summary>
public class ChangeSpriteHard : Component, IFollowsDifficulty
{
    public Sprite[] sprites = [];

    void IFollowsDifficulty.SetDifficultyLevel(int difficulty) => ChangeSprite(difficulty);

    public void ChangeSprite(int idx)
    {
        if (sprites.ElementAtOrDefault(idx) is { } sprite)
            Get<Image>()?.sprite = sprite;
    }
}

/// <summary>Gives the text of the same object its colours for each difficulty; a list that is too short changes nothing.</summary>
public class ChangeColorText : Component, IFollowsDifficulty
{
    public Color[] colorTexts = [];
    public Color[] colorShadows = [];
    public Color[] colorOutLines = [];

    void IFollowsDifficulty.SetDifficultyLevel(int difficulty) => ChangeColor(difficulty);

    public void ChangeColor(int difficultyLevel)
    {
        if (Get<Text>() is not { } text)
            return;

        text.color = Pick(colorTexts) ?? text.color;
        text.shadowColor = Pick(colorShadows) ?? text.shadowColor;
        text.outlineColor = Pick(colorOutLines) ?? text.outlineColor;

        Color? Pick(Color[] colors) => difficultyLevel >= 0 && difficultyLevel < colors.Length ? colors[difficultyLevel] : null;
    }
}
