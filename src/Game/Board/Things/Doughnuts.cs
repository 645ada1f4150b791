using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Doughnut boxes, and the doughnuts that come out of them.</summary>
public sealed class Doughnuts : ThingOnBoard
{
    internal static Thing BoxRow => new(Swappable | PlainForBlasts | TakenByBomb | TakenByBlasts | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.Doughnuts.case45(hit.Candy, !hit.FromMatch)),
        Forms =
        [
            new(LevelId.DoughnutBox, "double-counter", at => at.Board.Doughnuts.GenerateDoubleCounterObj(at.Candy, at.IsFromTop, ""))
            {
                FromTop = [FromTopKind.One(FromTopId.DoughnutBox)],
            },
        ],
    };

    internal static Thing Row => new(Sweet | TakenByBomb | TakenByBlasts)
    {
        Hit = (board, hit) => board.Doughnuts.Collect(hit),
    };

    /// <summary>The colours that come out of the boxes, how often, and how many each of them counts for.</summary>
    private List<int> ColorToDisplayForDC = [], ColorToDisplayProbForDC = [], ColorToDisplayCountForDC = [];

    internal void Read(LevelDocument level)
    {
        if (level.ElementOrNull("ColorToDisplayDC") is not { } colours) return;
        ColorToDisplayForDC = colours.Ints("ColorNoDC");
        ColorToDisplayProbForDC = colours.Ints("ColorProbDC");
        ColorToDisplayCountForDC = colours.Ints("ColorCountDC");
    }

    /// <param name="fromTop">Not used.</param>
    /// <param name="fromJellyCount">Not used.</param>
    private void GenerateDoubleCounterObj(SceneObject Candy, bool fromTop, string fromJellyCount)
    {
        Recolour(Candy, 0);
        SetPicture(Candy, "double-counter");
        Candy.Name = Candy.PlainName() + ",dcObj";
        Candy.SetKind(ObjectKind.DoughnutBox);
        setCandyScale(Candy);
    }

    /// <summary>The box breaks, and a doughnut of the wanted colours stands in its place.</summary>
    private void case45(SceneObject Candy, bool isFromPower)
    {
        if (returnBlockForCandy(Candy) is not { } cell) return;
        EffectOver(cell, "Doughnut_box_destroy", 1);
        StartClip(GamePlaySounds.instance.dougnutsBoxBreak);
        // The lesson speaks of red ones.
        var colour = Board.helpDoubleCounter == ShownStage ? 6 : getCandyAsPerProbDC();
        var at = ColorToDisplayForDC.IndexOf(colour);
        var count = Digits(at >= 0 && at < ColorToDisplayCountForDC.Count ? ColorToDisplayCountForDC[at] : 1);
        Candy.Name = BoardObject.CandyName(colour);
        var doughnut = Dress(Candy, "GamePlay/Doughnut_" + Digits(colour), "doughnut", new Vector3(0, 0, -0.001f));
        if (doughnut != null && doughnut.TextOf("count-bg/txt-count") is { } shown) shown.Text = count;
        // Its own badge is what the goals count.
        if (Candy.TextOf(CountBadge) is { } badge)
        {
            badge.Object.SetActive(true);
            (badge.Text, badge.Enabled) = ("+" + count, false);
        }

        setCandyScale(Candy);
        Candy.SetKind(ObjectKind.Doughnut);
        Board.affectedBlock.AddOnce(cell);
        affectedBlockTemp.AddOnce(cell);
    }

    /// <summary>The colour of a doughnut that leaves its box.</summary>
    private int getCandyAsPerProbDC() =>
        PickWeighted(ColorToDisplayForDC, ColorToDisplayProbForDC.ConvertAll(share => (float)share)) ?? AnyLevelColour();

    private IEnumerator<Wait> Collect(ObjectHit hit)
    {
        if (!Board.MatchResolver.collectedToOneBlocks.Contains(hit.Cell))
            ParticleSpawner.ParticlePool.Spawn("Doughnut_Destory_" + hit.ColourText, position: hit.Candy.Position with { Z = hit.Candy.Position.Z - 1 });
        if (!Board.completedHoneyComb.Contains(hit.Candy))
        {
            yield return Wait.Seconds(0.1f);
            if (hit.Cell._Candy != null && hit.Cell._Candy.Get<Visual>() != null) Board.GoalFlights.collectAnim(hit.Cell);
        }

        ClearCell(hit.Cell, hit.Candy);
        yield return Wait.Seconds(0.4f);
    }
}
