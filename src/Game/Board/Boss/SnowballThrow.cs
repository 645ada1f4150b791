using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Lets a snowball fly from the boss's hand to a cell, which freezes there.</summary>
public sealed class SnowballThrow : BoardPart
{
    private const float Depth = -5;

    /// <summary>
    /// The whole throw, until the board rests again. The end of the move waits for it: nobody swaps sweets under a
    /// flying snowball.
    /// </summary>
    /// <param name="boss">The ball leaves his hand.</param>
    internal IEnumerator<Wait> Throw(BossAnimations boss, Cell target, SnowballAttack attack)
    {
        // His clip Push_Trigger in boss.txt has this time, too.
        const float handOpens = 0.3f,
            flight = 0.7f,
            timeToBurst = 0.1f,
            timeToFreeze = 0.1f;
        if (IsWon)
            yield break;
        yield return Wait.Seconds(handOpens);
        var ball = Templates.Load("Effects/snowball")?.Spawn(Object);
        if (ball != null)
            SendBall(ball, boss, target, flight);
        yield return Wait.Seconds(flight + timeToBurst);
        ShowBurst(target);
        yield return Wait.Seconds(timeToFreeze);
        Destroy(ball);

        yield return StartRoutine(Board.FrozenLines.Freeze(target, attack));
        yield return StartRoutine(Board.Clearing.Run());
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }

    private void SendBall(SceneObject ball, BossAnimations boss, Cell target, float time)
    {
        const float bend = 0.5f;

        ball.SetLayer(FlightLayer, withChildren: true);
        var hand = boss.Object.Find("figure/throw");
        var start = hand != null ? hand.Position : boss.Object.Position;
        ball.Position = start with { Z = Depth };

        // Relative to the board: the window may be turned meanwhile.
        var from = ball.LocalPosition;
        var to = Object.ToLocal(target.Tile.Position with { Z = Depth });
        var besideTheMiddle = (from + to) / 2 + new Vector3(bend, 0, 0);
        ball.DoLocalPath([besideTheMiddle, to], time).SetEase(Ease.InSine);
    }

    private static void ShowBurst(Cell target)
    {
        const float lifetime = 2.5f;

        var place = target.Tile.Position with { Z = Depth };
        var burst = ParticleSpawner.ParticlePool.Spawn("yeti-magic-blast", position: place);
        if (burst != null)
            burst.LocalScale = Vector3.One;
        ParticleSpawner.ParticlePool.Despawn(burst, lifetime);
    }
}
