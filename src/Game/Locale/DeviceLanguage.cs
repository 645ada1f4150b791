namespace Pelloria.Game;

/// <summary>The language that the player's system speaks. The game takes it until the player has chosen one.</summary>
public static class DeviceLanguage
{
    /// <summary>
    /// Its English name, such as "German", or a code such as "el-GR" for a language that the game does not have. Tests
    /// set others.
    /// </summary>
    public static string Name = NameOf(SystemLanguage.Code);

    /// <summary>
    /// The English name for a code such as "de-AT"; the code itself for a language that the game does not have.
    /// </summary>
    public static string NameOf(string systemCode)
    {
        // "de_AT.UTF-8" becomes "de-AT".
        var code = systemCode.Split('.')[0].Replace('_', '-');
        var found = new LanguageList().All.Find(one => IsOf(one, code));
        return found?.EnglishName ?? systemCode;
    }

    /// <summary>A code such as "de-AT" is that of a language, "DE", or begins with it and a hyphen.</summary>
    private static bool IsOf(Locale language, string code) =>
        code.Equals(language.Code, StringComparison.OrdinalIgnoreCase)
        || code.StartsWith(language.Code + "-", StringComparison.OrdinalIgnoreCase);
}
