namespace Pelloria.Game;

/// <summary>
/// Writes and reads in a level's document what rocket squares fire: "3-25/25/25/25" for three small rockets each, and
/// the chances of their four targets.
/// </summary>
internal static class RocketSquareDocument
{
    private const string Rules = "SquareMatchUpdate";

    internal static void Write(LevelDocumentBuilder document, EditorLevel level)
    {
        if (!level.HasRocketSquareRules)
            return;
        var chances = level.RocketTargetChances.Select(share => TypedText.Text(share.ToIntOrDefault(0)));
        document.Add(Rules, $"{level.RocketsOfSquare}-{string.Join('/', chances)}");
    }

    internal static void Read(LevelDocument document, EditorLevel level)
    {
        if (!document.Has(Rules))
            return;
        if (document.GetText(Rules).Split('-', 2) is not [var rockets, var chances])
            throw new LevelException(Rules, "is written like 3-25/25/25/25");
        level.RocketsOfSquare = rockets;
        var shares = chances.Split('/');
        for (var i = 0; i < level.RocketTargetChances.Count; i++)
            level.RocketTargetChances[i] = i < shares.Length ? shares[i] : "0";
    }
}
