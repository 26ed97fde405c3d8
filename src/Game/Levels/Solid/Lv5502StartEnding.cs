namespace Nookery.Game;

/// <summary>The moment at which the diving penguin hits the water.</summary>
public sealed class Lv5502StartEnding : Component, IRoomScript
{
    public Level5502 level5502;
    public ParticleEmitter splashFX;
    public Sound splashSound;

    public void Declare(Needs needs) => needs.Player(level5502?.jumpPenguin).Event(Level5502.Ending, StartAnim);

    public void StartAnim()
    {
        level5502.StartBuoyAnim();
        splashFX.Show();
        AudioManager.Instance.PlayOneShot(splashSound);
    }
}
