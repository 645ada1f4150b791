using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Brings the objectives up to date after every fall and notices the win. A flag that is cleared stays cleared.</summary>
public partial class GamePlay
{
    public bool keepOn;

    /// <summary>All but the orders: those wait for the generators and for the objects of several cells.</summary>
    private void UpdateObjectiveTexts()
    {
        if (IsOpen(Objective.Score) && levelScore >= targetScore) objectives[Objective.Score] = false;
        UpdateAmount(Objective.Jelly, Jelly.jellyCounter, Jelly.jellyTxt);
        UpdateAmount(Objective.Stone, Stones.stoneCounter, Stones.stoneTxt);
        Ingredients.UpdateAmount();
        if (IsOpen(Objective.Tray)) Trays.updateFlowerTxt();
    }

    internal void UpdateAmount(int objective, int left, TextView? text)
    {
        if (!IsOpen(objective)) return;
        if (left < 1)
        {
            objectives[objective] = false;
            TickRow(text);
        }
        else ShowNumber(text, left);
    }

    internal void UpdateOrders()
    {
        if (!IsOpen(Objective.Orders)) return;
        List<int> finished = [];
        for (var row = 0; row < orderNo.Count; row++)
            // Candies are taken off the text as they land in their row.
            if (Order.Find(orderNo[row]) is { } order)
                UpdateOrderStatus(row, order.Counter(this), order.Text(this), finished, orderNo[row] > OrderId.Candy7);
        RemoveOrders(finished);
    }

    /// <summary>Takes finished orders off the list. The last one may land between two moves, when nobody else looks for the win.</summary>
    internal void RemoveOrders(List<int> finished)
    {
        // From the highest row down, so that the others keep their places.
        finished.Reverse();
        foreach (var row in finished)
        {
            orderNo.RemoveAt(row);
            if (row < orderCounts.Count) orderCounts.RemoveAt(row);
        }

        if (orderNo.Count > 0) return;
        objectives[Objective.Orders] = false;
        StartRoutine(CloseIfWon());
    }

    /// <summary>Two of the flags are no objectives of their own.</summary>
    public bool AreObjectivesMet()
    {
        for (var objective = 0; objective < objectives.Length; objective++)
            if (objectives[objective] && objective is not (Objective.FirstBoss or Objective.Bears)) return false;
        return true;
    }

    private void CloseWhenComplete()
    {
        if (!AreObjectivesMet() || (keepOn && !(mode == TimeMode && timeCounter == 0))) return;
        keepOn = true;
        CloseBoardForWin(lockOrientation: true);
    }

    /// <summary>The level is won: nothing may be played, bought or changed any more.</summary>
    internal void CloseBoardForWin(bool lockOrientation)
    {
        gameComplete = true;
        if (GameProcess.instance != null) GameProcess.instance!.PutArmedBack();
        var screen = GamePlayUI.instance!;
        screen.isPowerInUse = true;
        if (lockOrientation) OrientationDetector.instance.LockOrientation(true);
        screen.HidePowerPanel();
        var panel = SettingsPanel;
        if (panel != null && panel.isPanelOpen)
        {
            panel.isPanelOpen = false;
            panel.DeactivateSettingsPanel();
        }

        screen.HideSettingPanel();
    }

    private static SettingsPanel_GamePlay? SettingsPanel
    {
        get
        {
            var panel = GamePlayUI.instance!.SettingsPanel;
            return panel == null ? null : panel.Get<SettingsPanel_GamePlay>();
        }
    }
}
