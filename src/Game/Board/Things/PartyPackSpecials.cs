using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Knows which special is hidden in each of the <see cref="PartyPacks"/>.</summary>
public sealed class PartyPackSpecials : BoardThing
{
    /// <summary>The specials in the packs that the level places, and that have not been made yet.</summary>
    private List<int> placedPackSpecials = [];

    /// <summary>
    /// What may be in all other packs, such as those from the top; empty for stripes of both directions.
    /// </summary>
    private List<Choice> packSpecialChances = [];

    private readonly Dictionary<SceneObject, int> specialsInPacks = [];

    /// <param name="packs">How many the level places.</param>
    internal void Read(LevelDocument level, int packs)
    {
        placedPackSpecials = level.GetPowers("onBoardPowersGP", packs);
        packSpecialChances = Choice.Read(level, "SurprisePowerList", "SurprisePowerProb");
    }

    /// <summary>Puts a special into a new pack.</summary>
    internal void Fill(SceneObject pack)
    {
        int[] stripes = [SpecialType.StripeUp, SpecialType.StripeSide];
        var written = HiddenSpecials.TakeNext(placedPackSpecials, packSpecialChances, defaults: stripes);
        specialsInPacks[pack] = written switch
        {
            // For packs, levels write two specials with the numbers of others, which no pack ever holds.
            SpecialType.SpecialSweet => SpecialType.RocketSquare,
            SpecialType.ExtraTime => SpecialType.ExtraMoves,
            _ => written,
        };
    }

    internal int SpecialIn(SceneObject pack) => specialsInPacks.GetValueOrDefault(pack);
}
