namespace Pelloria.Game;

/// <summary>
/// Much damage in one move stuns the boss: he throws no snowball after that move, nor after the next one.
/// </summary>
public sealed class BossStun : PartOfBoard
{
    /// <summary>So much damage in one move, in percent of his health, stuns him.</summary>
    private const float StunningDamage = 8;

    /// <summary>In percent of his health. A sweet counts as soon as it flies at him.</summary>
    [UntilNextMove]
    private float damageInMove;

    /// <summary>
    /// How many moves the player had left when the boss was last stunned; 0 while he is not. With one move less, he has
    /// recovered.
    /// </summary>
    private int movesLeftAtStun;

    /// <summary>He is heard only once in a move, however many hits make him dizzy.</summary>
    [UntilNextMove]
    private bool isDizzinessHeard;

    public float DamageInMove => damageInMove;

    /// <summary>This move has stunned him, perhaps again.</summary>
    internal bool IsStunnedInMove => damageInMove >= StunningDamage;

    internal bool IsStunned => IsStunnedInMove || movesLeftAtStun > 0;

    internal void AddDamage(float percent) => damageInMove += percent;

    /// <summary>A hit has landed. If he is stunned, it makes him dizzy.</summary>
    internal void NoteHit()
    {
        if (!IsStunned)
            return;
        var boss = Boss.Figure;
        if (!Board.BossHealing.IsHealedInMove && boss != null)
            ShowDizziness(boss);
        if (movesLeftAtStun == 0)
            movesLeftAtStun = LevelScreen.Instance!.MovesLeft;
    }

    private void ShowDizziness(BossAnimations boss)
    {
        if (!isDizzinessHeard)
            boss.PlaySound(BossSounds.Dizziness);
        isDizzinessHeard = true;
        boss.PlayDizziness();
    }

    /// <summary>
    /// The end of a move in which he was stunned. Much damage stuns him anew. Otherwise he recovers one move after the
    /// stun.
    /// </summary>
    internal void PassStunnedMove()
    {
        var movesLeft = LevelScreen.Instance!.MovesLeft;
        if (IsStunnedInMove)
            movesLeftAtStun = movesLeft;
        else if (movesLeft == movesLeftAtStun - 1)
            movesLeftAtStun = 0;
    }

    /// <summary>
    /// The player has got further moves. The stun is remembered by the moves left, so it rises with them.
    /// </summary>
    internal void NoteNewMoves(int moves)
    {
        if (movesLeftAtStun > 0)
            movesLeftAtStun += moves;
    }

    /// <summary>The moves have run out. If the player buys more, the boss is no longer stunned.</summary>
    internal void Recover()
    {
        damageInMove = 0;
        movesLeftAtStun = 0;
    }
}
