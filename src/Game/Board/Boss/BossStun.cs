namespace Pelloria.Game;

/// <summary>
/// Much damage in one move stuns the boss: he throws no snowball after that move, nor after the next one, unless a worm
/// wakes him.
/// </summary>
public sealed class BossStun : BoardPart
{
    /// <summary>
    /// So much damage in one move, in percent of his health, stuns him. A rocket always stuns: BossRocket.Damage.
    /// </summary>
    private const float StunningDamage = 8;

    /// <summary>In percent of his health. A sweet counts as soon as it flies at him.</summary>
    [UntilNextMove]
    private float damageInMove;

    /// <summary>He is heard only once in a move, however many hits make him dizzy.</summary>
    [UntilNextMove]
    private bool isDizzinessHeard;

    /// <summary>He was stunned in an earlier move, and has not recovered yet.</summary>
    private bool isStillStunned;

    public float DamageInMove => damageInMove;

    /// <summary>This move has stunned him, perhaps again.</summary>
    internal bool IsStunnedInMove => damageInMove >= StunningDamage;

    internal bool IsStunned => IsStunnedInMove || isStillStunned;

    /// <summary>
    /// A stun lasts into the next move, if the player has one. A level against the clock counts none, so there it ends
    /// with the move.
    /// </summary>
    private static bool HasNextMove => LevelScreen.Instance!.MovesLeft > 0;

    internal void AddDamage(float percent) => damageInMove += percent;

    /// <summary>A hit has landed. If he is stunned, it makes him dizzy.</summary>
    internal void OnHit()
    {
        if (!IsStunned)
            return;
        var boss = BossFigure.Animations;
        if (!Board.BossHealing.IsHealedInMove && boss != null)
            ShowDizziness(boss);
        // For the rocket power, after which no UpdateAfterMove comes.
        if (HasNextMove)
            isStillStunned = true;
    }

    private void ShowDizziness(BossAnimations boss)
    {
        if (!isDizzinessHeard)
            boss.PlaySound(BossSounds.Dizziness);
        isDizzinessHeard = true;
        boss.PlayDizziness();
    }

    /// <summary>A move ends. He recovers, unless this very move has stunned him.</summary>
    internal void UpdateAfterMove() => isStillStunned = IsStunnedInMove && HasNextMove;

    /// <summary>The moves have run out. If the player buys more, the boss is no longer stunned.</summary>
    internal void Recover()
    {
        damageInMove = 0;
        isStillStunned = false;
    }
}
