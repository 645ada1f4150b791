using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// The rows that show what is still to do. A level may have more objectives than rows, so every text can be
/// missing: flags and counters decide, the display only follows.
/// </summary>
public sealed partial class Goals
{
    // ---- Orders ----

    /// <summary>Notes an order that is done, and ticks its row; any other shows what is left.</summary>
    /// <param name="i">Place in <see cref="orderNo"/>.</param>
    /// <param name="txtUpdate">False when the text follows the landings.</param>
    internal void UpdateOrderStatus(int i, int orderCounter, TextView? orderTxt, List<int> orderToRemove, bool txtUpdate)
    {
        if (i < 0 || i >= orderNo.Count || i >= orderCounts.Count) return;
        if (orderCounter < orderCounts[i])
        {
            if (txtUpdate) ShowNumber(orderTxt, orderCounts[i] - orderCounter);
            return;
        }

        orderToRemove.Add(i);
        if (orderTxt == null) return;
        orderTxt.Text = "0";
        var row = orderTxt.Object.Parent;
        if (row == null) return;
        FreeRow(row);
        if (row.Find(ObjectiveRow.Tick) is { } tick) StartRoutine(rightMarkAnim(tick, orderTxt));
    }

    /// <summary>Shows what an order still needs. One that was finished keeps its text.</summary>
    internal void updateTxt(TextView? text, int counter)
    {
        if (text == null || text.Object.Parent is not { } row) return;
        var place = ObjectiveRow.OrderOf(row.Name) is { } order ? orderNo.IndexOf(order) : -1;
        if (place < 0 || place >= orderCounts.Count) return;
        ShowRemaining(text, orderCounts[place] - counter);
    }

    /// <summary>After a landing: the number of the candies that have arrived.</summary>
    internal void displayOrderTxt(string candyName)
    {
        if (GoalFlights.ColourIn(candyName) is var colour and > 0) updateTxt(Order.All[colour - 1].Text(Board), Sweets.Landed[colour - 1](Board));
    }

    /// <summary>The number of what has been collected, landed or not.</summary>
    private void updateOrderTxt(string candyName)
    {
        if (GoalFlights.ColourIn(candyName) is var colour and > 0)
        {
            var order = Order.All[colour - 1];
            updateTxt(order.Text(Board), order.Counter(Board));
        }
        else if (candyName.Contains("colorBlast")) updateTxt(Board.HoneyJars.colBlastTxt, Board.HoneyJars.colorBlastCounter);
        else if (candyName.Contains("colorDiamond")) updateTxt(Board.IceBags.colDiamondTxt, Board.IceBags.colorDiamondCounter);
        else if (candyName.Contains("ingredient")) Board.Ingredients.updateIngTxt(Ingredients.Text(Board), Board.Ingredients.ingCounter);
    }

    internal IEnumerator<Wait> delayCall(string candyName)
    {
        displayOrderTxt(candyName);
        yield return Wait.Seconds(0.5f);
    }

    internal IEnumerator<Wait> delayCall2(string candyName)
    {
        yield return Wait.Seconds(0.5f);
        updateOrderTxt(candyName);
    }

    /// <summary>Cherries have an order of their own, in the place of the first colour.</summary>
    internal int getCherryObjectOrderNo(int candyNo) => candyNo == 1 ? OrderId.Cherry : candyNo - 1;

    // ---- The tick of a finished row ----

    /// <summary>The icon that makes room for a tick, and where it stood.</summary>
    private (SceneObject Icon, Vector3 From)? moved;

    /// <param name="orderTxt">The number of an order's row, which makes room; other rows have made room already.</param>
    private IEnumerator<Wait> rightMarkAnim(SceneObject mark, TextView? orderTxt)
    {
        if (orderTxt != null)
        {
            yield return Wait.Seconds(0.2f);
            orderTxt.Object.SetActive(false);
            if (orderTxt.Object.Parent is { } row) MakeRoomForTick(row);
        }

        ParticleSpawner.ParticlePool.Spawn("checkmark", position: mark.Position with { Z = -1 });
        SlideIcon();
        StartClip(GamePlaySounds.instance.checkedd);
        CheerForObjective();
        yield return Wait.Seconds(1.25f);
        if (mark != null) mark.SetActive(true);
    }

    private void CheerForObjective()
    {
        if (Girl_Character.instance is not { } girl || girl == null) return;
        var isAnyOpen = false;
        for (var objective = 0; objective < objectives.Length; objective++)
            isAnyOpen |= objectives[objective] && objective != Objective.Bears;
        if (isAnyOpen) girl.OnObjectiveComplete();
        else girl.OnlevelComplete();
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
        if (row.Find(ObjectiveRow.Tick) is { } tick) StartRoutine(rightMarkAnim(tick, null));
    }

    /// <summary>Where icon and tick stand depends on the size of the icon.</summary>
    private void MakeRoomForTick(SceneObject row)
    {
        var isUpright = OrientationDetector.instance.currentOrientation == OrientationDetector.Portrait;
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
    internal static TextView ShowRemaining(SceneObject candy, string left, float depth) => ShowNumber(candy, left, CountCorner with { Z = depth });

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
    internal static TextView ShowNumber(SceneObject candy, string number, Vector3 place)
    {
        var view = Remember(candy, Number, number);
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
