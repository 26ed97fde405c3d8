/*
 * Starts fetching in the constructor and takes the bundles one after another: each is read whole
 * into memory, hashed, and then put in its place on disk. The first failure ends the run with
 * false, while bundles already stored stay. The background fetch adds to the received count, which
 * other threads may read meanwhile.
 */
namespace Nookery.Engine;

/// <summary>The fetching of the bundles that a label or key needs and that are not here yet. Each is checked against its hash.</summary>
public sealed class Download
{
    readonly CancellationTokenSource cancelling = new();
    long received;

    internal Download(Bundles? bundles, List<BundleInfo> missing)
    {
        TotalBytes = missing.Sum(bundle => bundle.Size);
        // With nothing missing, bundles may be null, since Fetch does not run.
        Finished = missing.Count == 0 ? Task.FromResult(true) : Background.RunAsync(() => Fetch(bundles!, missing));
    }

    public long TotalBytes { get; }
    public long ReceivedBytes => Interlocked.Read(ref received);
    public float Progress => TotalBytes == 0 ? 1 : (float)ReceivedBytes / TotalBytes;

    /// <summary>Ends with true when everything is here; with false after a failure or <see cref="Cancel"/>.</summary>
    public Task<bool> Finished { get; }

    public void Cancel() => cancelling.Cancel();

    async Task<bool> Fetch(Bundles bundles, List<BundleInfo> missing)
    {
        using var client = new HttpClient();
        foreach (var bundle in missing)
        {
            try
            {
                var address = bundles.RemoteAddress ?? throw new IOException("no address is set for downloads");
                var bytes = await Receive(client, new($"{address.AbsoluteUri.TrimEnd('/')}/{BundleInfo.FileOf(bundle.Name)}"), bundle.Size);
                // Checked before the file is replaced, so damaged bytes do not reach the disk.
                if (BundleInfo.HashOf(bytes) != bundle.Hash)
                    throw new IOException("it is not the bundle that the catalogue lists");
                DataFolder.Replace(bundles.PathOf(bundle), bytes);
            }
            catch (Exception error)
                when (error is IOException or HttpRequestException or OperationCanceledException or UnauthorizedAccessException)
            {
                Log.Warning($"The bundle \"{bundle.Name}\" was not downloaded: {error.Message}");
                return false;
            }
        }

        return true;
    }

    async Task<byte[]> Receive(HttpClient client, Uri address, long size)
    {
        await using var stream = await client.GetStreamAsync(address, cancelling.Token);
        var bytes = new byte[size];
        for (var at = 0; at < size;)
        {
            // A new timer for each read makes the timeout limit one silence, not the whole
            // transfer.
            using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancelling.Token);
            patience.CancelAfter(client.Timeout);
            var count = await stream.ReadAsync(bytes.AsMemory(at), patience.Token);
            // A count of zero means the stream ended before size bytes came. EndOfStreamException
            // is an IOException, so Fetch logs it and returns false.
            at += count > 0 ? count : throw new EndOfStreamException();
            Interlocked.Add(ref received, count);
        }

        return bytes;
    }
}
