using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Butterflies fly away when their colour is matched beside them.</summary>
public sealed class Butterflies : ThingOnBoard
{
    internal static Thing Row => new(Post | HitWithoutStick)
    {
        HitBeside = AtOnce((board, hit) => board.Butterflies.Hit(hit)),
        ReactsTo = (hit, butterfly) => butterfly.Colour() == hit.Colour,
        Forms = [new(LevelId.Butterflies, "Butterfly{c}", at => at.Board.Butterflies.GenerateButterfly(at.Candy, at.Colour)) { HasColours = true }],
        Orders =
        [
            new(OrderId.Butterfly, "objButterflyObj", board => ref board.Butterflies.butterflyObjCounter, board => ref board.Butterflies.butterflyObjTxt)
            {
                Asks = LevelId.Butterflies,
                RocketsSeek = ObjectKind.Butterfly,
            },
        ],
    };

    private const string Look = "Butterfly";

    [PerMove]
    private int destroyedCollectibles;

    public int butterflyObjCounter;
    private TextView? butterflyObjTxt;

    private void GenerateButterfly(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        var look = Dress(Candy, "GamePlay/Butterfly" + Digits(Candy.Colour()), Look, Vector3.Zero);
        if (look != null) look.Require("glass").GetOrAdd<highLightCollectible>();
        Candy.SetKind(ObjectKind.Butterfly);
        setCandyScale(Candy);
    }

    private void Hit(ObjectHit hit)
    {
        Board.destroyedObject.Remove(hit.Candy);
        StartRoutine(case38(hit.Cell, hit.Candy));
    }

    internal void callCase38FromProcess(BlockManager b)
    {
        if (b._Candy != null) StartRoutine(case38(b, b._Candy));
    }

    private IEnumerator<Wait> case38(BlockManager b, SceneObject _Candy)
    {
        butterflyObjCounter++;
        if (IsOrdered(OrderId.Butterfly))
        {
            ParticleSpawner.ParticlePool.Spawn("matal_glass_break", position: _Candy.Position with { Z = -9 });
            StartClip(GamePlaySounds.instance.GlassBreakSound);
            destroyedCollectibles++;
            var small = SendSmall(b, OrderId.Butterfly, "butterflySmall" + Digits(_Candy.Colour()), 0.8f, destroyCollectibles);
            if (small != null)
            {
                GrowInFlight(small);
                _Candy.RemovePart(Look);
            }

            StartClip(GamePlaySounds.instance.YogurtMachineIceCreamMoving, 0.5f);
        }

        ClearCell(b, _Candy, shrinks: false);
        yield break;
    }

    private void destroyCollectibles(collectCandyComplete ccc) => EndFlight(ccc, GoalFlights.IconHit);
}
