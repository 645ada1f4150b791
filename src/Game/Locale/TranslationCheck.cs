using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A tool for those who translate the game: tells which texts they have left out.</summary>
public static class TranslationCheck
{
    /// <summary>Logs the ids that the Russian file lacks.</summary>
    public static void LogMissingTexts()
    {
        var russian = TextTable.Read(TextTable.PathOf("RU")).ById;
        foreach (var id in TextTable.Read(TextTable.PathOf(LanguageList.EnglishCode)).ById.Keys)
            if (!russian.ContainsKey(id))
                Log.Error($"Missing text {id}");
    }
}
