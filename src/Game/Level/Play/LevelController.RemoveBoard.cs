using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes the board of a level down and makes the rows of the objectives ready for the next one. What a lost level had
/// left to do goes into its record first, as long as the level was never won.
/// </summary>
public partial class LevelController
{
    private const string Nothing = "0";

    public void RemoveBoard()
    {
        var (board, screen) = (Board.Instance, LevelScreen.Instance!);
        // As long as the trays are there: they know how many drops they still need.
        if (board != null) NoteWhatIsLeft(board, screen);
        foreach (var container in (SceneObject?[])[CellRoot, PieceRoot, passingRoot, SpareRoot])
        {
            if (container == null) continue;
            foreach (var child in container.Children) Destroy(child);
        }

        if (board != null) board.Sticks.Clear();
        // The lamps of the lanes hang on the board itself, which outlives the level.
        if (BoardRoot != null)
            foreach (var light in BoardRoot.Children.Where(child => child.Name.StartsWith(LevelReader.LaneLight, StringComparison.Ordinal))) Destroy(light);

        FreeRows(screen.ObjectiveRoot, row =>
        {
            if (row.Find(ObjectiveRow.Count) is { } count)
            {
                var layout = count.Parent!.Get<LayoutGroup>();
                if (layout != null) layout.Enabled = true;
                count.SetActive(true);
            }

            if (row.Find(ObjectiveRow.Icon) is { } icon)
            {
                icon.LocalScale = Vector3.One;
                if (icon.Get<ImageView>() is { } image) image.Color = Color.White;
            }

            if (row.Find(ObjectiveRow.Tick) is { } tick)
            {
                tick.SetActive(false);
                // Not every goal moves it.
                tick.AnchoredPosition = Vector2.Zero;
            }
        });
        if (BoardRoot != null && BoardRoot.Find("levelCompleteLoop") is { } loop) Destroy(loop);
        FreeRows(screen.BossObjectiveContainer, row =>
        {
            row.ShowPart(ObjectiveRow.Icon, true);
            row.ShowPart(ObjectiveRow.Count, false);
        });

        screen.Object.ShowPart("SafeArea/Level-No-Container", false);
        if (screen.BossObjectiveContainer != null)
        {
            screen.BossObjectiveContainer.SetActive(false);
            if (screen.BossObjectiveContainer.Children.FirstOrDefault() is { } first)
                first.AnchoredPosition = first.AnchoredPosition with { X = -27 };
        }

        if (board != null) board.Boss.Leave();
        if (screen.StarPanel != null)
            for (var star = 1; star <= 3; star++) screen.StarPanel.ShowPart($"star-panel-{star}/star-enable", false);
        var bar = screen.StarBar;
        if (bar != null) bar.FillAmount = 0;
        screen.Object.ShowPart("SafeArea/Top-Panel", false);
    }

    private static void FreeRows(SceneObject? panel, Action<SceneObject> reset)
    {
        if (panel == null) return;
        var number = 0;
        foreach (var row in panel.Children)
        {
            Tween.Stop(row, true);
            row.LocalScale = Vector3.One;
            row.SetActive(false);
            row.Name = "objective-" + (++number).ToString(CultureInfo.InvariantCulture);
            reset(row);
        }
    }

    // ---- What was left to do ----

    private static void NoteWhatIsLeft(Board board, LevelScreen screen)
    {
        if (UserProfile.Instance == null || screen.ObjectiveRoot == null) return;
        var eventName = UserProfile.PlayedEventName;
        if (UserProfile.Instance.GetLevelRecord(UserProfile.CurrentLevel, eventName) is not { LevelScore: < 1 } record) return;
        var left = RowsLeft(board, screen.ObjectiveRoot);
        if (left.Length > 0) Append(left);
        if (board.Boss.HealthText is { Length: > 0 } health)
        {
            // The blanks around the slash of "12 / 30".
            var parts = (left + health).Split(' ');
            Append(parts.Length > 1 ? parts[0] + parts[1] : parts[0]);
        }

        UserProfile.Instance.UpdateLevelRecord(record, true, eventName);

        void Append(string entry)
        {
            entry = $"{screen.LevelForm}-{entry}";
            record.RemainingObjectives = record.RemainingObjectives == Nothing ? entry : $"{record.RemainingObjectives};{entry}";
        }
    }

    private static string RowsLeft(Board board, SceneObject rows)
    {
        var left = "";
        foreach (var row in rows.Children)
        {
            var count = row.Find(ObjectiveRow.Count) is { } found ? found.Require<TextView>().Text : "";
            if (row.Name == ObjectiveRow.Trays) return count.ToIntOrDefault(0) >= 1 ? $"{left}{count}_{TraysLeft(board)}" : left;
            if (row.ActiveSelf) left += count + "_";
        }

        return left.TrimEnd('_');
    }

    /// <summary>Trays come in threes.</summary>
    private static int TraysLeft(Board board)
    {
        const int together = 3;
        var drops = board.Trays.TraysToFill.Where(tray => tray != null).Sum(tray => Math.Max(tray.CountOf("hide") ?? 0, 0));
        return Math.Max(drops / together, 1);
    }
}
