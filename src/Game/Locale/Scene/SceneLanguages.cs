namespace Pelloria.Game;

/// <summary>
/// The languages that texts in a scene can have, and which of them the player's device speaks.
/// </summary>
internal static class SceneLanguages
{
    /// <param name="DeviceName">The English name, as it may stand in <see cref="DeviceLanguage.Name"/>, or in that of
    /// other editions. Null for a language that is never taken over from the device.</param>
    /// <param name="FontScale">Size of the letters in percent: smaller for languages with long words.</param>
    private sealed record Language(SceneLanguage Code, string? DeviceName, int FontScale);

    private static readonly Language[] All =
    [
        new(SceneLanguage.EN, "English", 100),
        new(SceneLanguage.DA, "Danish", 90),
        new(SceneLanguage.NL, "Dutch", 90),
        new(SceneLanguage.FI, "Finnish", 80),
        new(SceneLanguage.FR, "French", 90),
        new(SceneLanguage.DE, "German", 80),
        new(SceneLanguage.IT, "Italian", 80),
        new(SceneLanguage.JA, "Japanese", 80),
        new(SceneLanguage.KO, "Korean", 90),
        new(SceneLanguage.NO, "Norwegian", 100),
        new(SceneLanguage.PT, "Portuguese", 90),
        new(SceneLanguage.RU, "Russian", 80),
        new(SceneLanguage.ZHsi, "ChineseSimplified", 90),
        new(SceneLanguage.ZHtr, "ChineseTraditional", 100),
        new(SceneLanguage.ES, "Spanish", 80),
        new(SceneLanguage.SV, "Swedish", 90),
        new(SceneLanguage.AR, null, 90),
        new(SceneLanguage.CS, "Czech", 80),
        new(SceneLanguage.TH, null, 100),
        new(SceneLanguage.IN, "Indonesian", 90),
        new(SceneLanguage.VI, "Vietnamese", 80),
        new(SceneLanguage.HU, "Hungarian", 80),
        new(SceneLanguage.RO, "Romanian", 90),
        new(SceneLanguage.SK, "Slovak", 80),
        new(SceneLanguage.PL, "Polish", 80),
        new(SceneLanguage.EL, "Greek", 80),
        new(SceneLanguage.TR, "Turkish", 80),
        new(SceneLanguage.HE, null, 100),
        new(SceneLanguage.MS, null, 80),
    ];

    /// <summary>Size of the letters in a language, in percent.</summary>
    internal static int ScaleOf(SceneLanguage language) => Array.Find(All, one => one.Code == language)!.FontScale;

    /// <summary>English for a device's language that has no name in the list.</summary>
    internal static SceneLanguage OfDevice()
    {
        var device = DeviceLanguage.Name;
        return Array.Find(All, language => IsMeantBy(device, language))?.Code ?? SceneLanguage.EN;
    }

    /// <param name="device">The name of a language or, if the rest of the game does not know it, a code such as
    /// "el-GR".</param>
    private static bool IsMeantBy(string device, Language language)
    {
        if (language.DeviceName is not { } name)
            return false;
        var code = device.Split('-', '_')[0];
        return device.Contains(name, StringComparison.Ordinal)
            || code.Equals(language.Code.ToString(), StringComparison.OrdinalIgnoreCase);
    }
}
