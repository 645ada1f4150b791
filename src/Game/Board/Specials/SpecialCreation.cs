using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The moment in which an object becomes a special: it is seen, heard and counted. <see cref="Specials"/> has prepared
/// the cell.
/// </summary>
public sealed class SpecialCreation : BoardPart
{
    /// <summary>Only the first special of a cascade step is heard.</summary>
    [PerStep]
    private bool isHeard;

    internal void Make(SpecialRule rule, NewSpecial special)
    {
        ShowGlitter(rule, special);
        CountForTournament(rule, special);
        PlaySound(rule, special);

        // The kind comes after the looks: some of these depend on what the object was.
        rule.ApplyLook(Board.SpecialAppearance, special);
        special.Piece.SetKind(rule.Kind);
        if (special.IsByPlayer)
            ShowArrival(special.Piece, rule.Kind);

        if (rule.Points > 0)
            AddPoints(rule.Points);
        // Specials that can glitter are also seen above the darkness of a blast beside them.
        if (rule.Glitter != SpecialRule.GlitterTime.None)
            Board.LiftedSpecials.LiftForAMoment(special.Piece, withChildren: false);
    }

    private static void ShowArrival(SceneObject special, int kind)
    {
        Specials.Swell(special);
        if (kind == PieceKind.ColourBomb)
            AttachEffect(special, SpecialLooks.BombBlast, above: 1);
    }

    private void ShowGlitter(SpecialRule rule, NewSpecial special)
    {
        var glitters = rule.Glitter switch
        {
            SpecialRule.GlitterTime.Always => true,
            SpecialRule.GlitterTime.WhenMade => special.IsByPlayer || special.Origin == SpecialOrigin.Closing,
            _ => false,
        };
        if (!glitters)
            return;
        var glitter = Board.PositiveAreas.Contains(special.Cell) ? "positive-power" : "power_generate";
        AttachEffect(special.Piece, glitter, above: 1);
    }

    /// <summary>
    /// Specials of the player's own matches count in the tournament for blasts. In an area that makes specials by
    /// itself, only colour bombs do.
    /// </summary>
    private void CountForTournament(SpecialRule rule, NewSpecial special)
    {
        var isEarned = !Board.PositiveAreas.Contains(special.Cell) || rule.Kind == PieceKind.ColourBomb;
        if (isEarned && rule.TournamentScore > 0 && special.Origin == SpecialOrigin.SwapMatch)
            Board.EventCounts.CountForBlastTournament(rule.TournamentScore, special.Cell);
    }

    private void PlaySound(SpecialRule rule, NewSpecial special)
    {
        if (rule.Sound is null || isHeard || special.Origin == SpecialOrigin.LevelStart)
            return;
        isHeard = true;
        PlaySound(rule.Sound(Board));
    }

    /// <summary>The next special that is made is heard.</summary>
    internal void AllowNextSound() => isHeard = false;
}
