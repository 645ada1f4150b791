using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// One ice cake or big-bomb ring: its slots wait for sweets of their colours. What they need falls when a sweet leaves for
/// them, the number on them when it lands.
/// </summary>
public sealed class Ring
{
    /// <summary>The part of a big-bomb ring that a cake does not have.</summary>
    public const string BombMark = "bigBombIdentifier";

    public int Shape;

    /// <summary>The cell that carries the object "ring" with the slots "bomb1", "bomb2" ...</summary>
    public Cell FirstCell;

    public List<Cell> Cells;

    /// <summary>Of each slot: its colour, what it still needs, and what it needed at the start.</summary>
    public List<int> SlotColours, SlotNeeds, SlotNeedsAtStart;

    public bool IsCompleted { get; private set; }

    /// <summary>Made when its object stands on the board. One that needs nothing is complete and counted at once.</summary>
    public Ring(int shape, Cell firstCell, List<Cell> cells, List<int> colours,
        List<int> counts)
    {
        Shape = shape;
        FirstCell = firstCell;
        Cells = cells;
        SlotColours = colours;
        SlotNeeds = counts;
        SlotNeedsAtStart = [.. counts];
        UpdateCompletion();
    }

    private SceneObject? Look => FirstCell.Tile.Find(Rings.Look);

    /// <summary>Asked after every sweet, so that a ring counts once.</summary>
    public bool UpdateCompletion()
    {
        const int slotsThatShake = 3;
        var open = CountOpenSlots();
        var look = Look;
        var isBomb = look != null && look.Find(BombMark) != null;
        IsCompleted = open == 0;
        var board = Board.Instance!;
        if (IsCompleted && isBomb) board.BigBombRings.CountFull();
        else if (IsCompleted) board.Rings.CountFull();
        else if (isBomb && open <= slotsThatShake)
        {
            look!.ShowPart("cake/spark", true);
            if (look!.Find("cake") is { } cake && cake.Get<StateAnimator>() is var animator && animator != null) animator.SetTrigger("startShake");
        }

        return IsCompleted;
    }

    public int CountOpenSlots() => SlotNeeds.Count(count => count > 0);

    /// <summary>Sweets of a colour that it still needs.</summary>
    public int CountNeeded(int colour)
    {
        var sum = 0;
        for (var i = 0; i < SlotColours.Count; i++)
            if (SlotColours[i] == colour && SlotNeeds[i] > 0) sum += SlotNeeds[i];
        return sum;
    }

    /// <summary>Sends a sweet to the open slot of its colour that needed the most at the start.</summary>
    public void FillSlot(int colour, int units, SceneObject piece)
    {
        var slot = -1;
        for (var i = 0; i < SlotNeeds.Count; i++)
            if (SlotColours[i] == colour && SlotNeeds[i] > 0 && (slot < 0 || SlotNeedsAtStart[i] > SlotNeedsAtStart[slot])) slot = i;
        if (slot < 0) return;
        SlotNeeds[slot] = Math.Max(SlotNeeds[slot] - units, 0);
        var bomb = SlotObject(slot);
        if (bomb != null) bomb.SetCount(Need, SlotNeeds[slot]);
        UpdateCompletion();
        if (bomb != null) Board.Instance!.Rings.SendIntoSlot(piece, bomb, units);
    }

    /// <summary>A power takes one off the first open slot.</summary>
    public void FillSlot()
    {
        var slot = SlotNeeds.FindIndex(count => count > 0);
        if (slot < 0) return;
        SlotNeeds[slot]--;
        var bomb = SlotObject(slot);
        if (bomb != null)
        {
            bomb.SetCount(Need, SlotNeeds[slot]);
            Board.Instance!.Rings.LandInSlot(new FlightArrival(null, bomb.Find(ShownNumber), null, 1));
        }

        UpdateCompletion();
    }

    private SceneObject? SlotObject(int slot)
    {
        var look = Look;
        return look == null ? null : look.Find("bomb" + Digits(slot + 1));
    }
}
