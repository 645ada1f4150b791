using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// One thing with slots, each of which asks for sweets of a colour: a cake in its box (<see cref="Rings"/>) or a bomb
/// (<see cref="BigBombRings"/>). Players clear these sweets anywhere on the board. What a slot needs falls when a sweet
/// takes off for it, the number on it when the sweet lands.
/// </summary>
public sealed class Ring
{
    /// <summary>A part of the figure that bombs have and cakes have not.</summary>
    public const string BombMark = "bigBombIdentifier";

    /// <summary>A bomb begins to shake when so many of its slots are still open.</summary>
    private const int SlotsThatShake = 3;

    /// <summary>
    /// A ring that needs nothing counts as full at once, for which its figure must stand on the board already.
    /// </summary>
    /// <param name="cells">The first of them carries the figure "ring" with the slots "bomb1", "bomb2" and so
    /// on.</param>
    /// <param name="colours">What each slot asks for.</param>
    /// <param name="counts">How many sweets each slot takes.</param>
    public Ring(List<Cell> cells, List<int> colours, List<int> counts)
    {
        Cells = [.. cells];
        SlotColours = [.. colours];
        SlotNeeds = [.. counts];
        SlotNeedsAtStart = [.. counts];
        NoteProgress();
    }

    public IReadOnlyList<Cell> Cells { get; }

    public Cell FirstCell => Cells[0];

    public List<int> SlotColours { get; }

    public List<int> SlotNeeds { get; }

    private List<int> SlotNeedsAtStart { get; }

    public bool IsCompleted => !SlotNeeds.Exists(need => need > 0);

    private SceneObject? Look => FirstCell.Tile.Find(Rings.Look);

    /// <summary>Sweets of a colour that all slots together still need.</summary>
    public int CountNeeded(int colour)
    {
        var sum = 0;
        for (var i = 0; i < SlotColours.Count; i++)
            if (SlotColours[i] == colour && SlotNeeds[i] > 0)
                sum += SlotNeeds[i];
        return sum;
    }

    /// <summary>Sends a sweet to the open slot of its colour that needed the most at the start.</summary>
    public void FillSlot(int colour, int units, SceneObject piece)
    {
        var slot = -1;
        for (var i = 0; i < SlotNeeds.Count; i++)
            if (
                SlotColours[i] == colour
                && SlotNeeds[i] > 0
                && (slot < 0 || SlotNeedsAtStart[i] > SlotNeedsAtStart[slot])
            )
                slot = i;
        if (slot < 0)
            return;
        SlotNeeds[slot] = Math.Max(SlotNeeds[slot] - units, 0);
        var figure = SlotObject(slot);
        if (figure != null)
            figure.SetCount(Need, SlotNeeds[slot]);
        NoteProgress();
        if (figure != null)
            Board.Instance!.Rings.SendIntoSlot(piece, figure, units);
    }

    /// <summary>A strike with the hammer counts as one sweet for the first open slot.</summary>
    public void Strike()
    {
        var slot = SlotNeeds.FindIndex(need => need > 0);
        if (slot < 0)
            return;
        SlotNeeds[slot]--;
        var figure = SlotObject(slot);
        if (figure != null)
        {
            figure.SetCount(Need, SlotNeeds[slot]);
            Board.Instance!.Rings.LandInSlot(new FlightArrival(null, figure.Find(ShownNumber), 1));
        }

        NoteProgress();
    }

    /// <summary>After each sweet: a full ring counts for its order, and a bomb that is nearly full shakes.</summary>
    private void NoteProgress()
    {
        var look = Look;
        var isBomb = look != null && look.Find(BombMark) != null;
        if (IsCompleted && isBomb)
            Board.Instance!.BigBombRings.CountFull();
        else if (IsCompleted)
            Board.Instance!.Rings.CountFull();
        else if (isBomb && SlotNeeds.Count(need => need > 0) <= SlotsThatShake)
            ShakeBomb(look!);
    }

    private static void ShakeBomb(SceneObject look)
    {
        look.ShowPart("cake/spark", true);
        var bomb = look.Find("cake");
        var animator = bomb == null ? null : bomb.Get<StateAnimator>();
        if (animator != null)
            animator.SetTrigger("startShake");
    }

    private SceneObject? SlotObject(int slot)
    {
        var look = Look;
        return look == null ? null : look.Find("bomb" + Digits(slot + 1));
    }
}
