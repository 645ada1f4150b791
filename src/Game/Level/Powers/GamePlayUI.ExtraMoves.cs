/*
 * Grows a badge, flies it to the counter and credits the moves only on arrival, 1 + 0.5 seconds
 * after the start. RunCombo waits for this routine before its strikes.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Extra moves show themselves over the board and fly to the counter. Against the clock they are seconds.</summary>
public partial class GamePlayUI
{
    public IEnumerator<Wait> StartMovesAddAnimation(int movesCount)
    {
        // Held across the waits, so that the moves go to the board on which the routine began.
        var board = GamePlay.instance!;
        var badge = ParticleSpawner.ParticlePool.Spawn("MovesAddAnimation", position: new Vector3(0, 0, -7));
        if (badge != null)
        {
            badge.Require("Text").Require<TextView>().Text = TextOfMoves(movesCount);
            badge.LocalScale = new Vector3(0.1f);
            badge.DoScale(1.2f, 0.5f).SetEase(Ease.OutBack);
        }

        Object.audio_playOneShot(GamePlaySounds.instance.MovesGoingUpSound);
        // Growth takes the first 0.5 seconds; the badge then rests for as long.
        yield return Wait.Seconds(1);
        if (badge != null && txtMoves != null)
        {
            badge.DoMove(txtMoves.Object.Position with { Z = -7 }, 0.5f).SetEase(Ease.InSine);
            badge.DoScale(0.5f, 0.5f).SetEase(Ease.InSine);
        }

        // Matches the flight's duration; change them together.
        yield return Wait.Seconds(0.5f);
        ParticleSpawner.ParticlePool.Despawn(badge);
        // Comes after the despawn, so the badge goes even if the level has ended meanwhile and
        // nothing is credited.
        if (board == null || board.gameComplete || board.gameOver) yield break;
        board.CreditMoves(movesCount);
        Object.audio_playOneShot(GamePlaySounds.instance.MovesAddAnimationSound);
        if (txtMoves != null) ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: txtMoves.Object.Position with { Z = -8 });
    }
}
