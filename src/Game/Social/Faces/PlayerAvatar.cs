using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's face, unless their picture from the friends' network takes its place: see <see cref="Faces"/>.
/// </summary>
public static class PlayerAvatar
{
    private const string Key = "AvatarID";

    private static AvatarSet set = new();

    /// <summary>The faces that players can choose from, once the game has read them as it starts.</summary>
    public static List<AvatarImage> Choices => set.Images;

    /// <summary>The number of the player's face; 0 before they have one.</summary>
    public static int Id => Settings.GetInt(Key);

    internal static void LoadChoices() => set = GameData.Load<AvatarSet>("UserAvatar") ?? set;

    internal static void Choose(int id) => Settings.SetInt(Key, id);

    /// <summary>Gives a face, by chance, to a player who has none yet.</summary>
    internal static void ChooseIfNone()
    {
        if (Id == 0 && Choices.Count > 0)
            Choose(Chance.Pick(Choices).Id);
    }
}
