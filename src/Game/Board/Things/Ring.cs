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
    /// <summary>A bomb begins to shake when so many of its slots are still open.</summary>
    private const int SlotsThatShake = 3;

    /// <summary>A bomb. Otherwise this is a cake.</summary>
    private readonly bool isBomb;

    /// <summary>A ring that needs nothing is full from the start, and counts for its order at once.</summary>
    /// <param name="cells">The first of them carries the figure, see <see cref="RingFigure"/>.</param>
    /// <param name="slots">What each of them asks for.</param>
    public Ring(List<Cell> cells, List<WantedSweets> slots, bool isBomb)
    {
        this.isBomb = isBomb;
        Cells = [.. cells];
        Slots = [.. slots.Select(wanted => new Slot(wanted.Colour, wanted.Count))];
        NoteProgress();
    }

    public List<Cell> Cells { get; }

    public Cell FirstCell => Cells[0];

    /// <summary>The cake has left for its goal, or the bomb has gone off. The cells are open to sweets again.</summary>
    public bool HasLeft { get; private set; }

    internal void Leave() => HasLeft = true;

    public IReadOnlyList<Slot> Slots { get; }

    public bool IsCompleted => !Slots.Any(slot => slot.IsOpen);

    private SceneObject? Look => FirstCell.Tile.Find(RingFigure.Look);

    /// <summary>Sweets of a colour that all slots together still need.</summary>
    public int CountNeeded(int colour) => Slots.Where(slot => slot.Colour == colour).Sum(slot => slot.Need);

    /// <summary>Sends a sweet to the open slot of its colour that needed the most at the start.</summary>
    public void FillSlot(int colour, SceneObject piece)
    {
        var slot = Slots.Where(slot => slot.IsOpen && slot.Colour == colour).MaxBy(slot => slot.NeedAtStart);
        if (slot is null)
            return;
        CountSweetFor(slot);
        if (FigureOf(slot) is { } figure)
            Board.Instance!.RingSlotFlights.Send(piece, figure);
    }

    /// <summary>A strike with the hammer counts as one sweet for the first open slot.</summary>
    public void Strike()
    {
        var slot = Slots.FirstOrDefault(slot => slot.IsOpen);
        if (slot is null)
            return;
        CountSweetFor(slot);
        if (FigureOf(slot) is { } figure)
            Board.Instance!.RingSlotFlights.LowerNumber(figure);
    }

    private void CountSweetFor(Slot slot)
    {
        slot.CountSweet();
        NoteProgress();
    }

    /// <summary>After each sweet: a full ring counts for its order, and a bomb that is nearly full shakes.</summary>
    private void NoteProgress()
    {
        if (IsCompleted)
            CountForOrder();
        else if (isBomb && Slots.Count(slot => slot.IsOpen) <= SlotsThatShake)
            ShakeBomb();
    }

    /// <summary>Cakes and bombs have an order each.</summary>
    private void CountForOrder()
    {
        if (isBomb)
            Board.Instance!.BigBombRings.CountFull();
        else
            Board.Instance!.Rings.CountFull();
    }

    private void ShakeBomb()
    {
        var look = Look;
        if (look == null)
            return;
        look.ShowPart(RingFigure.Cake + "/spark", true);
        var bomb = look.Find(RingFigure.Cake);
        var animator = bomb == null ? null : bomb.Get<StateAnimator>();
        if (animator != null)
            animator.SetTrigger("startShake");
    }

    private SceneObject? FigureOf(Slot slot)
    {
        var place = Slots.Index().First(one => one.Item == slot).Index;
        var look = Look;
        return look == null ? null : look.Find(RingFigure.SlotName(place));
    }

    public sealed class Slot(int colour, int need)
    {
        public int Colour { get; } = colour;

        public int NeedAtStart { get; } = need;

        /// <summary>Sweets for which it still waits. Those on their way count as there.</summary>
        public int Need { get; private set; } = need;

        public bool IsOpen => Need > 0;

        internal void CountSweet() => Need--;
    }
}
