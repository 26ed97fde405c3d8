namespace Nookery.Game.Tests;

/// <summary>The server of the configuration, which answers when a test says so.</summary>
sealed class LateConfig : IWeb
{
    readonly TaskCompletionSource<WebAnswer> answer = new();

    public void PlugIn()
    {
        BuildSettings.Set(Setting.ConfigAddress, "https://config.example/");
        Web.Client = this;
    }

    public void Answer(GameHost host, string entries)
    {
        answer.SetResult(new($"{{ {entries} }}"));
        host.Run(0.5f);
    }

    public Task<WebAnswer> Send(WebCall call) => answer.Task;
}
