using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One thing with slots, each of which asks for sweets of a colour: a cake in its box (<see cref="CakeBoxes"/>) or a
/// bomb (<see cref="SlottedBombs"/>). Players clear these sweets anywhere on the board. This keeps count of them;
/// <see cref="SlotFlights"/> shows how they fly into the slots.
/// </summary>
public sealed class SlottedThing
{
    private readonly Action<SlottedThing> onProgress;

    /// <param name="cells">The first of them carries the figure, see <see cref="SlottedFigure"/>.</param>
    /// <param name="slots">What each of them asks for.</param>
    /// <param name="onProgress">Called after each sweet, and once at the start: a thing that needs nothing is full
    /// then.</param>
    public SlottedThing(List<Cell> cells, List<WantedSweets> slots, Action<SlottedThing> onProgress)
    {
        Cells = [.. cells];
        Slots = [.. slots.Select((wanted, place) => new Slot(place, wanted.Colour, wanted.Count))];
        this.onProgress = onProgress;
        onProgress(this);
    }

    public List<Cell> Cells { get; }

    public Cell FirstCell => Cells[0];

    /// <summary>The cake has left for its goal, or the bomb has gone off. The cells are open to sweets again.</summary>
    public bool IsGone { get; private set; }

    internal void MarkGone() => IsGone = true;

    // ---- Slots ----

    public IReadOnlyList<Slot> Slots { get; }

    public bool IsCompleted => !Slots.Any(slot => slot.IsOpen);

    /// <summary>Sweets of a colour that all slots together still need.</summary>
    public int CountNeeded(int colour) => Slots.Where(slot => slot.Colour == colour).Sum(slot => slot.Need);

    /// <summary>A sweet sets out for the open slot of its colour that needed the most at the start.</summary>
    /// <returns>The figure of that slot; null if there is none.</returns>
    public SceneObject? AddSweet(int colour) =>
        Fill(Slots.Where(slot => slot.IsOpen && slot.Colour == colour).MaxBy(slot => slot.NeedAtStart));

    /// <summary>A strike with the hammer counts as one sweet for the first open slot.</summary>
    /// <returns>The figure of that slot; null if there is none.</returns>
    public SceneObject? AddStrike() => Fill(Slots.FirstOrDefault(slot => slot.IsOpen));

    private SceneObject? Fill(Slot? slot)
    {
        if (slot is null)
            return null;
        slot.CountSweet();
        onProgress(this);
        return FirstCell.Tile.Find($"{SlottedFigure.FigureName}/{SlottedFigure.SlotName(slot.Index)}");
    }

    /// <param name="index">Its place among the slots, from 0 on.</param>
    public sealed class Slot(int index, int colour, int need)
    {
        internal int Index { get; } = index;

        public int Colour { get; } = colour;

        public int NeedAtStart { get; } = need;

        /// <summary>Sweets for which it still waits. Those on their way count as there.</summary>
        public int Need { get; private set; } = need;

        public bool IsOpen => Need > 0;

        internal void CountSweet() => Need--;
    }
}
