/*
 * Rebuilds a holder's buttons, one for each package that passes the filter. The old ones are
 * destroyed first, and without a current IAPManager the holder ends up empty.
 */
namespace Nookery.Game;

/// <summary>The testers' buttons for the built-in packages.</summary>
static class PackageList
{
    public static void Fill(SceneObject holder, Template row, Func<IAPPackageInfo, bool> isListed, Action<IAPPackageInfo> onChosen)
    {
        holder.DestroyChildren();
        foreach (var info in IAPManager.Current?.packageContainer.Packages.Where(isListed) ?? [])
        {
            var button = row.Spawn<Button>(holder);
            button.Object.GetInChildren<Text>()!.text = button.Object.Name = $"{info.packType}";
            button.onClick.Add(() => onChosen(info));
        }
    }
}
