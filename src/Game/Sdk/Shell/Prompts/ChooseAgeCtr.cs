namespace Nookery.Game;

/// <summary>Steps an age up and down. It is only shown: nothing stores or sends it.</summary>
public sealed class ChooseAgeCtr : Component
{
    public Text Agetxt;
    public int minValue = 1;
    public int maxValue = 99;
    public int currValue = 18;

    protected override void OnStarted() => Agetxt.text = "---";

    public void PreClick() => Step(-1);

    public void NextClick() => Step(1);

    void Step(int years)
    {
        TapSound.Play();
        currValue = Math.Clamp(currValue + years, minValue, maxValue);
        Agetxt.SetNumber(currValue);
    }
}
