using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Rainbow generators gain a colour with every hit, and then give a colour bomb.</summary>
public sealed class RainbowGenerators : ThingOnBoard
{
    internal static ThingRules Row => new(TakenByBlasts | ClearedByTwoBombs | Post
        | HitOnItsCell | HitWithoutStick | RocketObstacle | KeepsWebsOff)
    {
        Hit = AtOnce((board, hit) => board.RainbowGenerators.Hit(hit.Cell, false)),
        HitBeside = AtOnce((board, hit) => board.RainbowGenerators.Hit(hit.Cell, true)),
        Forms = [new(LevelId.RainbowGenerator, "RainbowGen_0", at => at.Board.RainbowGenerators.Make(at.Piece, 0))],
    };

    private const int Hits = 5;

    /// <summary>They have all their colours.</summary>
    private readonly List<Cell> readyRainbowGenerators = [];

    /// <param name="colour">Not used.</param>
    private void Make(SceneObject piece, int colour)
    {
        var look = Dress(piece, "GamePlay/RainbowGen", "RainbowGen", new Vector3(0, 0, -1));
        if (look != null) look.Tag = Digits(Hits);
        piece.SetKind(PieceKind.RainbowGenerator);
        LoadSoundSet("RainbowGenSounds");
    }

    /// <summary>Each hit adds a ring of colour.</summary>
    private void Hit(Cell cell, bool fromMatch)
    {
        var look = cell.Piece == null ? null : cell.Piece.Find("RainbowGen");
        if (look == null || look.TagNumber() is not (>= 1 and <= Hits and var left)) return;
        AddPoints(fromMatch ? 100 : 250);
        look.Tag = Digits(left - 1);
        look.DoShakePosition(0.5f, new Vector3(0.3f, 0, 0), 50);
        look.ShowPart("glow", false);
        look.ShowPart("glow", true);
        StartClip(GetSound("RainbowGenSounds", "layer_break"), 0.2f);
        FadeToNextRing(look, Hits - left);
        if (left == 1) readyRainbowGenerators.AddOnce(cell);
    }

    private static void FadeToNextRing(SceneObject look, int shown)
    {
        const float time = 0.5f;
        var pictures = look.Require<TemplateSprites>().Sprites;
        var (above, below) = (look.Require("1").Require<SpriteView>(), look.Require("2").Require<SpriteView>());
        (above.Sprite, below.Sprite) = (pictures[shown], pictures[shown + 1]);
        above.DoFade(0, time).OnComplete(() => (above.Sprite, above.Color) = (pictures[shown + 1], Color.White));
        below.DoFade(1, time).OnComplete(() => below.Color = below.Color.WithAlpha(0));
    }

    internal IEnumerator<Wait> BecomeBombs()
    {
        foreach (var cell in readyRainbowGenerators.Where(cell => HoldsKind(cell, PieceKind.RainbowGenerator)).ToList())
        {
            var piece = cell.Piece!;
            LeaveBurst(piece, "RainbowGen/rainbow_gen_blast", 1);
            StartClip(GetSound("RainbowGenSounds", "rainbowGen_blast"));
            piece.RemovePart("RainbowGen");
            BecomeSweet(piece);
            yield return StartRoutine(BecomeSpecial(cell, SpecialType.ColourBomb));
        }

        readyRainbowGenerators.Clear();
    }
}
