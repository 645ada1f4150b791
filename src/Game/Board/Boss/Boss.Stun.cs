using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Much damage in one move stuns the boss: he throws no snowball after that move, nor after the next one.
/// </summary>
public sealed partial class Boss
{
    /// <summary>So much damage in one move, in percent of his health, stuns him.</summary>
    private const float StunningDamage = 8;

    /// <summary>
    /// How many moves were left when he was last stunned; 0 while he is not. One move later he has recovered.
    /// </summary>
    private int stunnedMove;

    [UntilNextMove]
    private bool isBossDizzySoundPlayed;

    private bool IsHitHard => damageInMove >= StunningDamage;

    private bool IsStunned => IsHitHard || stunnedMove > 0;

    private void Stun(BossAnimations? boss)
    {
        if (!isHealed && boss != null)
        {
            if (!isBossDizzySoundPlayed)
                boss.PlaySound(boss.BossDizziness);
            isBossDizzySoundPlayed = true;
            boss.PlayDizziness();
        }

        if (stunnedMove < 1)
            stunnedMove = LevelScreen.Instance!.MovesLeft;
    }

    /// <summary>Much damage stuns him anew. Otherwise he recovers one move after he was stunned.</summary>
    private void PassStunnedMove()
    {
        var movesLeft = LevelScreen.Instance!.MovesLeft;
        if (IsHitHard)
            stunnedMove = movesLeft;
        else if (movesLeft == stunnedMove - 1)
            stunnedMove = 0;
    }

    /// <summary>His stun is remembered by the moves that are left, so it has to rise with them.</summary>
    internal void NoteNewMoves(int moves)
    {
        if (stunnedMove >= 1)
            stunnedMove += moves;
    }

    /// <summary>The moves have run out. If the player buys more, the boss is no longer stunned.</summary>
    internal void Recover()
    {
        damageInMove = 0;
        stunnedMove = 0;
    }
}
