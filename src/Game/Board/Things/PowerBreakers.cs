using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Power breakers are balls with two shells. If the player makes a match beside one, it loses a shell, and the third
/// match breaks it. A blast breaks it at once.
/// </summary>
public sealed class PowerBreakers : BoardThing
{
    /// <summary>
    /// Shells that matches chip off before the ball breaks. The template PowerBreak.tpl has a picture of the whole
    /// ball, and one for each shell that is gone. The text help_power_breaker says "three times".
    /// </summary>
    private const int Shells = 2;

    /// <summary>
    /// The text in which a ball remembers the hits that it has taken. Written boards know it by this name. Other things
    /// count down in theirs.
    /// </summary>
    private const string HitsTaken = HealthPart;

    /// <summary>The ball, below its piece.</summary>
    private const string FigureName = "PowerBreak";

    /// <summary>For a ball that a blast or the hammer breaks. Matches bring no points.</summary>
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForBlast = 1200;

    private readonly OrderTally brokenPowerBreakers = new();

    private void Make(SceneObject piece)
    {
        ReplacePicture(piece, "GamePlay/PowerBreak", FigureName, new Vector3(0, 0, -0.1f));
        piece.AddHiddenNumber(HitsTaken, 0);
        piece.PreventSweetMatches("PowerBreak");
        piece.SetKind(PieceKind.PowerBreaker);
        LoadSoundSet("PowerBreakerSounds");
    }

    private void Hit(Cell cell, bool fromMatch)
    {
        var breaker = cell.Piece;
        if (breaker == null)
            return;
        var hits = (breaker.GetNumber(HitsTaken) ?? 0) + 1;
        PlaySound(GetSound("PowerBreakerSounds", "jawbreaker_power_breaker"));
        if (fromMatch && hits <= Shells)
            ChipOffShell(breaker, hits);
        else
            Break(cell, breaker, fromMatch);
    }

    /// <param name="hits">With this one. After the first one the part "layer1" is seen, and so on.</param>
    private static void ChipOffShell(SceneObject breaker, int hits)
    {
        breaker.SetNumber(HitsTaken, hits);
        var look = breaker.Find(FigureName);
        if (look == null)
            return;
        look.ShowPart("layer" + FormatNumber(hits), true);
        look.ShowPart("layer" + FormatNumber(hits - 1), false);
        var height = hits == Shells ? 0.25f : 0;
        var place = breaker.Position + new Vector3(0, height, -0.5f);
        ParticleSpawner.ParticlePool.Spawn("power_break_single", position: place);
    }

    private void Break(Cell cell, SceneObject breaker, bool fromMatch)
    {
        if (!fromMatch)
            AddPoints(PointsForBlast);
        var burst = fromMatch ? "power_break_plate" : "power_break_new";
        Board.DetachBurst(breaker, $"{FigureName}/{burst}", above: 0.5f);
        brokenPowerBreakers.Count++;
        ClearCell(cell, breaker, shrinks: false);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        ClearedByBlasts
        | ClearedByTwoBombs
        | NeverFalls
        | ResistsBlastWaves
        | BlocksIceBags
        | Shields
        | HitAcrossStick
        | ShieldedBySticks
        | TakesEveryHit
        | RocketObstacle
        | BlocksCandyBags
        | BlocksFrogs
        | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.PowerBreakers.Hit(hit.Cell, hit.FromMatch)),
        // Matches that come about by a fall do nothing.
        ReactsTo = (hit, _) => hit.BySwap,
        Forms = [new(LevelId.PowerBreaker, "layer0", at => at.Board.PowerBreakers.Make(at.Piece))],
        Orders =
        [
            new(OrderId.PowerBreaker, "ObjPowerBreak", board => board.PowerBreakers.brokenPowerBreakers)
            {
                RocketTargetKind = PieceKind.PowerBreaker,
                CountPlaced = level => level.CountThings(LevelId.PowerBreaker),
            },
        ],
    };
}
