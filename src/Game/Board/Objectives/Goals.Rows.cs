using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The rows that show what is still to do. A level may have more objectives than rows, so every text can be
/// missing: flags and counters decide, the display only follows.
/// </summary>
public sealed partial class Goals
{
    // ---- Orders ----

    /// <summary>Notes an order that is done, and ticks its row; any other shows what is left.</summary>
    /// <param name="place">Place in <see cref="orderIds"/>.</param>
    /// <param name="showsNumber">False when the text follows the landings.</param>
    internal void UpdateOrderStatus(int place, int count, TextView? text, List<int> finished, bool showsNumber)
    {
        if (place < 0 || place >= orderIds.Count || place >= orderCounts.Count) return;
        if (count < orderCounts[place])
        {
            if (showsNumber) ShowNumber(text, orderCounts[place] - count);
            return;
        }

        finished.Add(place);
        if (text == null) return;
        text.Text = "0";
        var row = text.Object.Parent;
        if (row == null) return;
        FreeRow(row);
        if (row.Find(ObjectiveRow.Tick) is { } tick) StartRoutine(ShowTick(tick, text));
    }

    /// <summary>Shows what an order still needs. One that was finished keeps its text.</summary>
    internal void UpdateOrderText(TextView? text, int counter)
    {
        if (text == null || text.Object.Parent is not { } row) return;
        var place = ObjectiveRow.OrderOf(row.Name) is { } order ? orderIds.IndexOf(order) : -1;
        if (place < 0 || place >= orderCounts.Count) return;
        ShowRemaining(text, orderCounts[place] - counter);
    }

    /// <summary>After a landing: the number of the sweets that have arrived.</summary>
    internal void ShowLandedCount(string pieceName)
    {
        if (GoalFlights.ColourIn(pieceName) is var colour and > 0) UpdateOrderText(Order.All[colour - 1].Text(Board), Board.Sweets.LandedOf(colour));
    }

    /// <summary>The number of what has been collected, landed or not.</summary>
    private void ShowCollectedCount(string pieceName)
    {
        if (GoalFlights.ColourIn(pieceName) is var colour and > 0) ShowCount(colour - 1);
        else if (pieceName.Contains("colorBlast")) ShowCount(OrderId.HoneyJar);
        else if (pieceName.Contains("colorDiamond")) ShowCount(OrderId.IceBag);
        else if (pieceName.Contains("ingredient")) Board.Ingredients.ShowIngredientsLeft(Ingredients.Text(Board));
    }

    private void ShowCount(int order) => UpdateOrderText(Order.All[order].Text(Board), Order.All[order].Counter(Board));

    internal IEnumerator<Wait> NoteLanding(string pieceName)
    {
        ShowLandedCount(pieceName);
        yield return Wait.Seconds(0.5f);
    }

    internal IEnumerator<Wait> ShowCollectedCountLater(string pieceName)
    {
        yield return Wait.Seconds(0.5f);
        ShowCollectedCount(pieceName);
    }

    // ---- The tick of a finished row ----

    /// <summary>The icon that makes room for a tick, and where it stood.</summary>
    private (SceneObject Icon, Vector3 From)? moved;

    /// <param name="text">The number of an order's row, which makes room; other rows have made room already.</param>
    private IEnumerator<Wait> ShowTick(SceneObject mark, TextView? text)
    {
        if (text != null)
        {
            yield return Wait.Seconds(0.2f);
            text.Object.SetActive(false);
            if (text.Object.Parent is { } row) MakeRoomForTick(row);
        }

        ParticleSpawner.ParticlePool.Spawn("checkmark", position: mark.Position with { Z = -1 });
        SlideIcon();
        StartClip(BoardClips.Instance.GoalTicked);
        CheerForObjective();
        yield return Wait.Seconds(1.25f);
        if (mark != null) mark.SetActive(true);
    }

    private void CheerForObjective()
    {
        if (GirlCharacter.Instance is not { } girl || girl == null) return;
        var isAnyOpen = false;
        for (var objective = 0; objective < objectives.Length; objective++)
            isAnyOpen |= objectives[objective] && objective != Objective.Bears;
        if (isAnyOpen) girl.OnObjectiveComplete();
        else girl.OnLevelComplete();
    }

    /// <summary>Ticks a row whose objective is met.</summary>
    internal void TickRow(TextView? text, float tick = -25)
    {
        if (text == null) return;
        text.Text = "0";
        text.Object.SetActive(false);
        if (text.Object.Parent is not { } row) return;
        FreeRow(row);
        PlaceTick(row, new Vector3(30, 0, 0), new Vector2(0, tick));
        StartTick(text);
    }

    internal void StartTick(TextView? text)
    {
        if (text == null || text.Object.Parent is not { } row) return;
        // The number has just gone: where the row keeps its own layout, the icon moves and takes the tick along.
        var layout = row.Get<LayoutGroup>();
        if (layout != null && layout.Enabled) layout.Rebuild();
        if (row.Find(ObjectiveRow.Tick) is { } tick) StartRoutine(ShowTick(tick, null));
    }

    /// <summary>Where icon and tick stand depends on the size of the icon.</summary>
    private void MakeRoomForTick(SceneObject row)
    {
        var isUpright = OrientationDetector.Instance.CurrentOrientation == OrientationDetector.Portrait;
        var order = ObjectiveRow.OrderOf(row.Name) is { } id ? Order.Find(id) : null;
        var (icon, tick) = order switch
        {
            { Id: <= OrderId.GoodBug } => isUpright ? (15f, -15f) : (7.5f, -7f),
            _ => (0f, -(order?.TickDrop ?? 25)),
        };
        var place = order is { KeepsIconPlace: true } ? (Vector3?)null : new Vector3(30, icon, 0);
        PlaceTick(row, place, new Vector2(0, tick));
    }

    private void PlaceTick(SceneObject row, Vector3? icon, Vector2 tick)
    {
        var picture = row.Find(ObjectiveRow.Icon);
        if (picture != null && icon is { } place)
        {
            // The icon may still be falling into place as the last cake, and would end where it stood before.
            Tween.Stop(picture);
            moved = (picture, picture.LocalPosition);
            picture.LocalPosition = place;
        }

        var mark = row.Find(ObjectiveRow.Tick);
        if (mark != null) mark.AnchoredPosition = tick;
    }

    /// <summary>Only now, for the burst of the tick has to be where the icon will stand.</summary>
    private void SlideIcon()
    {
        if (moved is var (icon, from) && icon != null) icon.DoLocalMove(from, 0.2f).From();
        moved = null;
    }

    /// <summary>The row's own layout would move the icon back.</summary>
    private static void FreeRow(SceneObject row)
    {
        var layout = row.Get<LayoutGroup>();
        if (layout != null) layout.Enabled = false;
    }

    /// <summary>How much is left stands in the lower right corner, where it covers no sign of a colour.</summary>
    internal static TextView ShowRemaining(SceneObject piece, string left, float depth) => ShowNumber(piece, left, CountCorner with { Z = depth });

    /// <param name="isOpen">False for a met objective: its row keeps the tick, even if more appear.</param>
    internal static void ShowRemaining(TextView? text, int left, bool isOpen = true)
    {
        ShowNumber(text, Math.Max(left, 0));
        if (text == null) return;
        text.Object.SetActive(left > 0 && isOpen);
        // Without its number the icon would stand in the middle until the tick comes.
        if (isOpen && text.Object.Parent is { } row && row.Get<LayoutGroup>() is { } layout) layout.Enabled = left > 0;
    }

    /// <summary>The number that the player sees.</summary>
    internal static TextView ShowNumber(SceneObject piece, string number, Vector3 place)
    {
        var view = Remember(piece, Number, number);
        (view.FontSize, view.Color, view.OutlineColor, view.OutlineWidth) = (0.3f, Color.White, Color.Parse("#3b2415"), 0.18f);
        view.Object.LocalPosition = place;
        view.Object.SetActive(true);
        return view;
    }

    internal static void ShowNumber(TextView? text, int number)
    {
        if (text != null) text.Text = number.ToString(CultureInfo.InvariantCulture);
    }
}
