using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Power breakers lose a layer with each hit.</summary>
public sealed class PowerBreakers : ThingOnBoard
{
    internal static Thing Row => new(TakenByBlasts | ClearedByTwoBombs | Stays | Heavy | BlocksIceBags
        | Shields | HitAcrossStick | HitUnderCovers | RocketObstacle | BlocksCandyBags | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.PowerBreakers.case49(hit.Cell, hit.FromMatch)),
        ReactsTo = (hit, _) => hit.BySwipe,
        Forms = [new(LevelId.PowerBreaker, "layer0", at => at.Board.PowerBreakers.GeneratePowerBreak(at.Candy))],
        Orders =
        [
            new(OrderId.PowerBreaker, "ObjPowerBreak", board => ref board.PowerBreakers.PowerBreakCounter, board => ref board.PowerBreakers.powerBreakTxt)
            {
                RocketsSeek = ObjectKind.PowerBreaker,
                Placed = level => level.CountThings(LevelId.PowerBreaker),
            },
        ],
    };

    /// <summary>Levels say what comes out of them, but nothing does.</summary>
    private List<int> powerblockPowersList = [];

    private List<float> powerblockPowersProb = [];
    private int PowerBreakCounter;
    private TextView? powerBreakTxt;

    /// <summary>Shells that matches beside it chip off before it breaks.</summary>
    private const int LastShell = 2;

    internal void Read(LevelDocument level) => level.ReadChances("PowerblockPowerList", ref powerblockPowersList, ref powerblockPowersProb, "PowerblockPowerProb");

    private void GeneratePowerBreak(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/PowerBreak", "PowerBreak", new Vector3(0, 0, -0.1f));
        Remember(Candy, Health, 0);
        Candy.Name += ",PowerBreak";
        Candy.SetKind(ObjectKind.PowerBreaker);
        LoadSoundPrefeb("PowerBreakerSounds");
    }

    private void case49(BlockManager b, bool fromAdjecent)
    {
        var breaker = b._Candy;
        if (breaker == null) return;
        var hits = (breaker.CountOf(Health) ?? 0) + 1;
        StartClip(getSound("PowerBreakerSounds", "jawbreaker_power_breaker"));
        if (fromAdjecent && hits <= LastShell)
        {
            breaker.SetCount(Health, hits);
            var look = breaker.Find("PowerBreak");
            if (look == null) return;
            look.ShowPart("layer" + Digits(hits), true);
            look.ShowPart("layer" + Digits(hits - 1), false);
            ParticleSpawner.ParticlePool.Spawn("power_break_single", position: breaker.Position + new Vector3(0, hits == LastShell ? 0.25f : 0, -0.5f));
            return;
        }

        if (!fromAdjecent) AddPoints(1200, b);
        LeaveBurst(breaker, fromAdjecent ? "PowerBreak/power_break_plate" : "PowerBreak/power_break_new", 0.5f);
        PowerBreakCounter++;
        ClearCell(b, breaker, shrinks: false);
    }
}
