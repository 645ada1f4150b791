namespace Pelloria.Game;

/// <summary>Texts shown to the player, by id.</summary>
public static class LocaleManager
{
    private static readonly Dictionary<string, string> Texts = new()
    {
        ["txtYou"] = "You",
    };

    /// <summary>Empty for an unknown id.</summary>
    public static string GetTextFromID(string txtID) => Texts.GetValueOrDefault(txtID, "");
}
