using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Power generators give a special when their count has run out.</summary>
public sealed class PowerGenerators : ThingOnBoard
{
    internal static Thing Row => new(Swappable | MatchedAfterSwap | PlainForBlasts | Taken
        | BlocksIceBags | HitOnItsCell | HitAcrossStick | RocketObstacle | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff)
    {
        Hit = (board, hit) => board.PowerGenerators.case55(hit.Cell, hit.Candy, false),
        HitBeside = (board, hit) => board.PowerGenerators.case55(hit.Cell, hit.Candy, true),
        Forms =
        [
            new(LevelId.PowerGenerators, "PowerGenerator", at => at.Board.PowerGenerators.GeneratePowerGenerator(at.Candy, at.Colour, at.IsFromTop))
            {
                HasColours = true,
                Counts = new("onBoardPowers", board => ref board.PowerGenerators.PowerGeneratorOnBoardPowersList) { MayBeFewer = true },
                FromTop = [FromTopKind.One(FromTopId.PowerGenerators)],
            },
        ],
    };

    /// <summary>What is in those that the level places.</summary>
    private List<int> PowerGeneratorOnBoardPowersList = [];

    /// <summary>What is in all others, and how often.</summary>
    private List<int> PowerGeneratorPowersList = [];

    private List<float> PowerGeneratorPowersProb = [];

    internal void Read(LevelDocument level) =>
        level.ReadChances("powerGeneratorPowerList", ref PowerGeneratorPowersList, ref PowerGeneratorPowersProb, "powerGeneratorPowerProb");

    private void GeneratePowerGenerator(SceneObject Candy, int candyNo, bool fromTop)
    {
        changeCandyColor(Candy, candyNo, false);
        var look = Dress(Candy, "GamePlay/PowerGenerator", "PowerGenerator", new Vector3(0, 0, -0.01f));
        var power = HiddenPower(fromTop ? [] : PowerGeneratorOnBoardPowersList, PowerGeneratorPowersList, PowerGeneratorPowersProb, 4);
        if (look != null)
        {
            look.Tag = Digits(power);
            var shown = look.Find("Power-" + look.Tag);
            if (shown != null)
            {
                shown.SetActive(true);
                if (PictureUnderGlass(power) is { } ending) SetPicture(shown, Candy.PlainName() + ending);
            }
        }

        Candy.Name += ",PowerGenerator";
        Candy.SetKind(ObjectKind.PowerGenerator);
    }

    private static string? PictureUnderGlass(int power) => power switch
    {
        PowerType.StripeUp => "_Stripe_Up",
        PowerType.StripeSide => "_Stripe_Side",
        PowerType.Wrapper => "_Wrapper",
        PowerType.RocketSquare => "_SqM",
        _ => null,
    };

    /// <summary>The glass breaks, and the special in it is free.</summary>
    private IEnumerator<Wait> case55(BlockManager b, SceneObject _Candy, bool fromAdjecentMatch)
    {
        const string look = "PowerGenerator";
        AddPoints(fromAdjecentMatch ? 500 : 1000, b);
        StartClip(GamePlaySounds.instance.jarBreak);
        var power = _Candy.Require(look).TagNumber();
        LeaveBurst(_Candy, look + "/jar_break", 1.5f);
        _Candy.RemovePart(look);
        BecomeSweet(_Candy);
        affectedBlockTemp.AddOnce(b);
        return BecomeSpecial(b, power, _Candy.Colour(), byMove: true);
    }
}
