/*
 * Finds the sprites and the name of a resource kind in two steps: the kind's key leads to an
 * entry, whose idIcon and idBg are positions in the shared icon and bg arrays. The first use of
 * Instance loads the record and has Initialize build the dictionary that these lookups read. A
 * kind without an entry has no sprites, and its key serves as its name.
 */
namespace Nookery.Game;

/// <summary>The icons and backgrounds of the rows in packs and offers, by kind of resource or by number.</summary>
public class DB_SpriteResourceSO : Record
{
    static DB_SpriteResourceSO? instance;

    public DB_SpriteResource[] matchTypeId = [];
    public Sprite[] icon = [];
    public Sprite[] bg = [];

    readonly Dictionary<string, DB_SpriteResource> dicSpriteResource = [];

    public static DB_SpriteResourceSO Instance
    {
        get
        {
            if (instance is null)
            {
                instance = Content.Require<DB_SpriteResourceSO>("records/Sprite_Resource_SO");
                instance.Initialize();
            }

            return instance;
        }
    }

    public void Initialize()
    {
        // Cleared first, so that a repeated call rebuilds the index instead of reporting its own
        // keys as duplicates.
        dicSpriteResource.Clear();
        for (var i = 0; i < matchTypeId.Length; i++)
        {
            var key = matchTypeId[i].type.ToKey();
            // The first entry with a key wins; a later one is logged and left out.
            if (!dicSpriteResource.TryAdd(key, matchTypeId[i]))
                Log.Error($"Check Error : Has key {key} in DB_SpriteResourceSO index {i}");
        }
    }

    public Sprite? GetIcon(DataTypeResource kind) => EntryOf(kind) is { } entry ? GetIcon(entry.idIcon) : null;

    public Sprite? GetBg(DataTypeResource kind) => EntryOf(kind) is { } entry ? GetBg(entry.idBg) : null;

    public Sprite? GetIcon(int id) => Nearest(icon, id);

    public Sprite? GetBg(int id) => Nearest(bg, id);

    public void GetSprite(DataTypeResource kind, out Sprite? icon, out Sprite? bg) => (icon, bg) = (GetIcon(kind), GetBg(kind));

    public string GetNameResource(DataTypeResource kind) => EntryOf(kind)?.name ?? kind.ToKey();

    /// <summary>
    /// A number out of range takes the nearest end: among 5 sprites, 9 gives index 4 and -1 gives
    /// 0. An empty array gives null.
    /// </summary>
    static Sprite? Nearest(Sprite[] sprites, int id) => sprites.Length == 0 ? null : sprites[Math.Clamp((short)id, 0, sprites.Length - 1)];

    DB_SpriteResource? EntryOf(DataTypeResource kind) => dicSpriteResource.GetValueOrDefault(kind.ToKey());
}

/// <summary>Which icon and background of the sprite table a kind of resource has.</summary>
public class DB_SpriteResource
{
    public string name = "";
    public DataTypeResource type = new();
    public short idIcon;
    public short idBg;
}
