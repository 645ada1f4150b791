using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// Rainbow generators are rings that gain a colour with every hit. After five hits one becomes a colour bomb.
/// </summary>
public sealed class RainbowGenerators : BoardThing
{
    /// <summary>The figure of a generator. Its tag remembers how many hits are left.</summary>
    private const string FigureName = "RainbowGen";

    /// <summary>The two pictures of a ring, one over the other.</summary>
    private const string UpperRing = "1",
        LowerRing = "2";

    /// <summary>
    /// Hits until a generator has all its colours. The template RainbowGen.tpl has a picture for each, and one without
    /// colours. The text help_rainbow_generator says "Five matches".
    /// </summary>
    private const int Hits = 5;

    /// <summary>For a hit by a match beside it or by anything else.</summary>
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForMatch = 100,
        PointsForBlast = 250;

    /// <summary>Generators that have all their colours. They become bombs with the next step.</summary>
    private readonly List<Cell> readyRainbowGenerators = [];

    private void Make(SceneObject piece)
    {
        var look = ReplacePicture(piece, "GamePlay/RainbowGen", FigureName, new Vector3(0, 0, -1));
        if (look != null)
            look.Tag = FormatNumber(Hits);
        piece.SetKind(PieceKind.RainbowGenerator);
        LoadSoundSet("RainbowGenSounds");
    }

    private void Hit(Cell cell, bool fromMatch)
    {
        var look = cell.Piece == null ? null : cell.Piece.Find(FigureName);
        if (look == null)
            return;
        var hitsBefore = look.TagNumber();
        var hasAllColours = hitsBefore < 1;
        if (hasAllColours)
            return;

        var hitsLeft = hitsBefore - 1;
        look.Tag = FormatNumber(hitsLeft);
        AddPoints(fromMatch ? PointsForMatch : PointsForBlast);
        look.DoShakePosition(0.5f, new Vector3(0.3f, 0, 0), 50);
        // Shown anew, it glows again.
        look.ShowPart("glow", false);
        look.ShowPart("glow", true);
        PlaySound(GetSound("RainbowGenSounds", "layer_break"), 0.2f);
        FadeToNextRing(look, coloursBefore: Hits - hitsBefore);
        if (hitsLeft == 0)
            readyRainbowGenerators.AddOnce(cell);
    }

    /// <summary>
    /// The ring gains a colour: its upper picture fades out, and below it appears the next one.
    /// </summary>
    private static void FadeToNextRing(SceneObject look, int coloursBefore)
    {
        const float time = 0.5f;
        // The first picture is a ring without colours, the next one has one, and so on.
        var pictures = look.Require<TemplateSprites>().Sprites;
        var nextRing = pictures[coloursBefore + 1];
        var above = look.Require(UpperRing).Require<SpriteView>();
        var below = look.Require(LowerRing).Require<SpriteView>();
        above.Sprite = pictures[coloursBefore];
        below.Sprite = nextRing;
        above
            .DoFade(0, time)
            .OnComplete(() =>
            {
                above.Sprite = nextRing;
                above.Color = Color.White;
            });
        below.DoFade(1, time).OnComplete(() => below.Color = below.Color.WithAlpha(0));
    }

    internal IEnumerator<Wait> TurnIntoBombs()
    {
        foreach (var cell in ReadyThings.Take(readyRainbowGenerators))
        {
            if (!HoldsKind(cell, PieceKind.RainbowGenerator))
                continue;
            var piece = cell.Piece!;
            Board.DetachBurst(piece, FigureName + "/rainbow_gen_blast", 1);
            PlaySound(GetSound("RainbowGenSounds", "rainbowGen_blast"));
            piece.RemovePart(FigureName);
            Board.TurnIntoSweet(piece);
            yield return StartRoutine(TurnIntoSpecial(cell, SpecialType.ColourBomb));
        }
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules =>
        new(ClearedByBlasts | ClearedByTwoBombs | Post | HitOnItsCell | HitWithoutStick | RocketObstacle | BlocksWebs)
        {
            Hit = AtOnce((board, hit) => board.RainbowGenerators.Hit(hit.Cell, fromMatch: false)),
            Reaction = AtOnce((board, hit) => board.RainbowGenerators.Hit(hit.Cell, fromMatch: true)),
            Forms = [new(LevelId.RainbowGenerator, "RainbowGen_0", at => at.Board.RainbowGenerators.Make(at.Piece))],
        };
}
