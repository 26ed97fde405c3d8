namespace Nookery.Game;

/// <summary>Loads every bundle of some levels, one level at a time, and names those that fail.</summary>
static class BundleTest
{
    /// <summary>Only the routine writes to the line, never an answer, so one that was stopped stays silent.</summary>
    public static IEnumerator<Wait> Steps(List<InfoLevel> levels, Text line)
    {
        if (levels.Count == 0)
        {
            line.Report("Nothing was tested: no level lies in this range.", isGood: false);
            yield break;
        }

        var levelError = "";
        foreach (var level in levels)
        {
            line.Report($"Load Level {level.index}\n{level.downloadInfo.key}");
            yield return Wait.Frame;

            List<bool> answers = [];
            ContentDownloadInfo[] bundles = [level.downloadInfo, .. level.otherBundles];
            foreach (var bundle in bundles)
                ContentDownloadManager.Instance.LoadAsset<Template>(bundle, handle => answers.Add(handle.Succeeded), autoRelease: true);
            yield return Wait.Until(() => answers.Count == bundles.Length);

            var failures = answers.Count(hasLoaded => !hasLoaded);
            levelError += string.Concat(Enumerable.Repeat($"{level.index},", failures));
            line.Report(failures == 0 ? "Complete!" : "Failed!", failures == 0);
        }

        yield return Wait.Seconds(1);
        line.Report(levelError == "" ? "Everything Fine!" : "Level Error:" + levelError, levelError == "");
    }
}
