using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Nookery.Engine.Windowing;

/// <summary>Plays the engine's mixer on the system's sound device. Without a device it does nothing and says nothing.</summary>
public sealed unsafe class Speaker : IDisposable
{
    const int Channels = 2;

    static Mixer? mixer;

    readonly AudioStream stream;
    readonly bool isOpen;

    public Speaker()
    {
        SilenceAlsa();
        LibraryLog.Quietly(Raylib.InitAudioDevice);

        isOpen = Raylib.IsAudioDeviceReady();
        if (!isOpen)
            return;

        Audio.Output = mixer = new Mixer();
        stream = Raylib.LoadAudioStream(Mixer.Rate, sizeof(float) * 8, Channels);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    public void Dispose()
    {
        if (!isOpen)
            return;

        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        Audio.Output = mixer = null;
    }

    // Runs on the device's own thread.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* samples, uint frames) => mixer?.Read(new Span<float>(samples, (int)frames * Channels));

    // Left alone, ALSA fills the terminal with complaints about every card that is not there.
    static void SilenceAlsa()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out var alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
        {
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&Ignore);
        }
    }

    [UnmanagedCallersOnly]
    static void Ignore()
    {
    }
}
