using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Knows which special is hidden in each of the <see cref="PartyPacks"/>.</summary>
public sealed class PartyPackSpecials : ThingOnBoard
{
    /// <summary>If the level doesn't name the specials in its packs, they are stripes of both directions.</summary>
    private const int LastUsualSpecial = SpecialType.StripeSide;

    /// <summary>The specials in the packs that the level places, and that have not been made yet.</summary>
    private List<int> partyPackSpecialsOnBoard = [];

    /// <summary>Specials that may be in all other packs.</summary>
    private List<Choice> partyPackSpecials = [];

    private readonly Dictionary<SceneObject, int> hidden = [];

    /// <param name="packs">How many the level places.</param>
    internal void Read(LevelDocument level, int packs)
    {
        partyPackSpecialsOnBoard = level.Powers("onBoardPowersGP", packs);
        partyPackSpecials = Choice.Read(level, "SurprisePowerList", "SurprisePowerProb");
    }

    internal void HideIn(SceneObject pack) =>
        hidden[pack] = HiddenSpecial(partyPackSpecialsOnBoard, partyPackSpecials, LastUsualSpecial);

    /// <summary>The special in a pack. Levels write two of them with the numbers of others.</summary>
    internal int SpecialIn(SceneObject pack) =>
        hidden.GetValueOrDefault(pack) switch
        {
            SpecialType.SpecialSweet => SpecialType.RocketSquare,
            SpecialType.ExtraTime => SpecialType.ExtraMoves,
            var special => special,
        };
}
