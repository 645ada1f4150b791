using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The picture of a board object, chosen by name (<see cref="SetSprite"/>). The name is game state: code reads from it
/// which layer, colour or variant an object shows.
/// </summary>
public sealed class BoardSprite : SpriteView
{
    private static readonly Dictionary<string, PictureSet> Folders = [];

    private List<string> ownSprites = [];
    private string collection = "board";

    /// <summary>What the object may show; none until that is asked for.</summary>
    private PictureSet? pictures;

    /// <summary>The folder whose pictures the object may show, unless it has a list of its own.</summary>
    public string Collection
    {
        get => collection;
        set
        {
            collection = value;
            pictures = null;
        }
    }

    /// <summary>Its own list, where the order counts. Entries may be empty.</summary>
    public List<string> OwnSprites
    {
        get => ownSprites;
        set
        {
            ownSprites = value;
            pictures = null;
        }
    }

    /// <summary>
    /// Place of the picture in the list or folder; -1 for none. Parts of worms are chosen so. A number past the end
    /// shows the first picture.
    /// </summary>
    public int SpriteId
    {
        get => GetSpriteIdByName(Sprite);
        set
        {
            var names = Pictures.Names;
            if (value < 0 || names.Length == 0)
            {
                Log.ErrorOnce($"{Object.Name} has no sprite {value}");
                return;
            }

            Sprite = value < names.Length ? names[value] : names[0];
        }
    }

    private PictureSet Pictures
    {
        get
        {
            if (pictures is not null)
                return pictures;
            pictures = ownSprites.Count > 0 ? new PictureSet([.. ownSprites]) : PicturesOf(collection);
            return pictures;
        }
    }

    private static PictureSet PicturesOf(string folder)
    {
        if (!Folders.TryGetValue(folder, out var shared))
        {
            shared = new PictureSet(PictureFolder.NamesIn(folder));
            Folders[folder] = shared;
        }

        return shared;
    }

    /// <returns>False if the collection has no such picture. Then the object keeps the one that it has.</returns>
    public bool SetSprite(string spriteName)
    {
        if (GetSpriteIdByName(spriteName) < 0)
        {
            Log.ErrorOnce("SetSprite - Sprite not found in collection: " + spriteName);
            return false;
        }

        Sprite = spriteName;
        return true;
    }

    /// <summary>-1 when the collection has no such picture. Letter case counts.</summary>
    public int GetSpriteIdByName(string name) => Pictures.Places.GetValueOrDefault(name, -1);

    private sealed class PictureSet
    {
        internal readonly string[] Names;
        internal readonly Dictionary<string, int> Places = [];

        internal PictureSet(string[] names)
        {
            Names = names;
            for (var i = 0; i < names.Length; i++)
                if (names[i].Length > 0)
                    Places.TryAdd(names[i], i);
        }
    }
}
