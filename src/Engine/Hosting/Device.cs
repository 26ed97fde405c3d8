using System.Diagnostics;
using System.Globalization;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Nookery.Engine;

public enum Reachability { None, Mobile, Other }

/// <summary>The machine that the game runs on. This base answers the same everywhere, and a test may change its answers.</summary>
public class Device
{
    public static Device Current { get; internal set; } = new();

    public virtual Reachability Reachability { get; set; } = Reachability.Other;
    public virtual long FreeStorageBytes { get; set; } = 64L << 30;
    public float DotsPerInch { get; set; } = 96;
    public int ProcessorCount { get; set; } = 8;
    public int MemoryMegabytes { get; set; } = 8192;
    public string Model { get; set; } = "Desktop";
    public string SystemName { get; set; } = "None";
    public string GraphicsName { get; set; } = "";

    /// <summary>Two or three small letters, such as "en".</summary>
    public string Language { get; set; } = "en";

    /// <summary>Two capitals, such as "GB"; empty where the system does not say.</summary>
    public string Country { get; set; } = "";

    public string Clipboard { get; set; } = "";

    /// <summary>The links that went to the system's opener.</summary>
    public List<string> OpenedLinks { get; } = [];

    /// <summary>Opens an http or https link with a host, or a mailto link with an address. Anything else is refused.</summary>
    public bool OpenLink(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https" or "mailto") || uri.Host == "")
        {
            Log.Warning("A link was not opened: only web and mail links are.");
            return false;
        }

        OpenedLinks.Add(uri.AbsoluteUri);
        return Launch(uri);
    }

    protected virtual bool Launch(Uri link) => true;
}

/// <summary>The real machine.</summary>
public sealed class SystemDevice : Device
{
    public SystemDevice()
    {
        var culture = CultureInfo.CurrentUICulture;
        ProcessorCount = Environment.ProcessorCount;
        MemoryMegabytes = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
        Model = $"Desktop {RuntimeInformation.OSArchitecture}";
        SystemName = RuntimeInformation.OSDescription;
        Language = culture.Name == "" ? "en" : culture.TwoLetterISOLanguageName;
        Country = culture.Name.Split('-').Skip(1).FirstOrDefault(part => part.Length == 2) ?? "";
    }

    public override Reachability Reachability =>
        Ask(NetworkInterface.GetIsNetworkAvailable, otherwise: true) ? Reachability.Other : Reachability.None;

    public override long FreeStorageBytes => Ask(() => new DriveInfo(DataFolder.Path).AvailableFreeSpace, otherwise: long.MaxValue);

    protected override bool Launch(Uri link) => Ask(() =>
    {
        using var opener = Process.Start(new ProcessStartInfo(link.AbsoluteUri) { UseShellExecute = true });
        return true;
    }, otherwise: false);

    static T Ask<T>(Func<T> question, T otherwise)
    {
        try
        {
            return question();
        }
        catch (SystemException error)
        {
            Log.Warning($"The system did not answer: {error.Message}");
            return otherwise;
        }
    }
}
