using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Rainbow generators gain a colour with every hit, and then give a colour bomb.</summary>
public sealed class RainbowGenerators : ThingOnBoard
{
    internal static Thing Row => new(TakenByBlasts | ClearedByTwoBombs | Post
        | HitOnItsCell | HitWithoutStick | RocketObstacle | KeepsWebsOff)
    {
        Hit = AtOnce((board, hit) => board.RainbowGenerators.case60(hit.Cell, false)),
        HitBeside = AtOnce((board, hit) => board.RainbowGenerators.case60(hit.Cell, true)),
        Forms = [new(LevelId.RainbowGenerator, "RainbowGen_0", at => at.Board.RainbowGenerators.GenerateRainbowGenerate(at.Candy, 0))],
    };

    private const int Hits = 5;

    /// <summary>They have all their colours.</summary>
    private readonly List<BlockManager> readyRainbowGen = [];

    /// <param name="candyNo">Not used.</param>
    private void GenerateRainbowGenerate(SceneObject Candy, int candyNo)
    {
        var look = Dress(Candy, "GamePlay/RainbowGen", "RainbowGen", new Vector3(0, 0, -1));
        if (look != null) look.Tag = Digits(Hits);
        Candy.SetKind(ObjectKind.RainbowGenerator);
        LoadSoundPrefeb("RainbowGenSounds");
    }

    /// <summary>Each hit adds a ring of colour.</summary>
    private void case60(BlockManager b, bool fromAdjecentMatch)
    {
        var look = b._Candy == null ? null : b._Candy.Find("RainbowGen");
        if (look == null || look.TagNumber() is not (>= 1 and <= Hits and var left)) return;
        AddPoints(fromAdjecentMatch ? 100 : 250, b);
        look.Tag = Digits(left - 1);
        look.DoShakePosition(0.5f, new Vector3(0.3f, 0, 0), 50);
        look.ShowPart("glow", false);
        look.ShowPart("glow", true);
        StartClip(getSound("RainbowGenSounds", "layer_break"), 0.2f);
        FadeToNextRing(look, Hits - left);
        if (left == 1) readyRainbowGen.AddOnce(b);
    }

    private static void FadeToNextRing(SceneObject look, int shown)
    {
        const float time = 0.5f;
        var pictures = look.Require<SpritesReference>().SpriteCollection;
        var (above, below) = (look.Require("1").Require<SpriteView>(), look.Require("2").Require<SpriteView>());
        (above.Sprite, below.Sprite) = (pictures[shown], pictures[shown + 1]);
        above.DoFade(0, time).OnComplete(() => (above.Sprite, above.Color) = (pictures[shown + 1], Color.White));
        below.DoFade(1, time).OnComplete(() => below.Color = below.Color.WithAlpha(0));
    }

    internal IEnumerator<Wait> BecomeBombs()
    {
        foreach (var cell in readyRainbowGen.Where(cell => HoldsKind(cell, ObjectKind.RainbowGenerator)).ToList())
        {
            var candy = cell._Candy!;
            LeaveBurst(candy, "RainbowGen/rainbow_gen_blast", 1);
            StartClip(getSound("RainbowGenSounds", "rainbowGen_blast"));
            candy.RemovePart("RainbowGen");
            BecomeSweet(candy);
            yield return StartRoutine(BecomeSpecial(cell, PowerType.ColourBomb));
        }

        readyRainbowGen.Clear();
    }
}
