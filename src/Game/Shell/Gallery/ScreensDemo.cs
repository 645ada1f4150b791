using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lists all screens for those who make them, with a button for each that opens it over the main scene. Messages and
/// loading screens have buttons, too.
/// </summary>
public sealed class ScreensDemo : Component
{
    /// <summary>The folder with the templates of all screens; it is really spelt like this.</summary>
    private const string Folder = "UIScreeens/";

    private const float LoadingScreenTime = 2;

    /// <summary>What more can be opened than the screens in the folder, by the names of the buttons.</summary>
    private static readonly Dictionary<string, Action> Others = new()
    {
        ["Message"] = () => ScreenStack.Instance.ShowMessage("txt_error", "msg_levelError"),
        ["No internet"] = () => ScreenStack.Instance.ShowMessage("txt_error", "msg_internet"),
        ["Toast"] = ShowToast,
        ["Loading screen"] = () =>
            GameUIController.Instance.ShowLoadingHintScreen(LoadingScreenTime, fadesIn: true),
    };

    /// <summary>Filled with a copy of its first child for each screen.</summary>
    public SceneObject? List { get; set; }

    protected override void OnStart()
    {
        // The window of this sale would be empty without it.
        SingleDaySaleController.Instance.StartSale(SaleDay.Spring, TimeSpan.FromDays(1));
        var first = List!.Children.First();
        foreach (var path in Templates.All.Where(path => path.StartsWith(Folder, StringComparison.OrdinalIgnoreCase)))
            AddButton(first, path[Folder.Length..]);
        foreach (var name in Others.Keys)
            AddButton(first, name);
        Destroy(first);
    }

    /// <summary>Each button has the name of what it opens.</summary>
    private void OnScreen(Button button)
    {
        var name = button.Object.Name;
        if (Others.TryGetValue(name, out var open))
            open();
        else
            ScreenStack.Instance.OpenScreen(name);
    }

    private static void ShowToast()
    {
        var toast = TemplateParts.SpawnIfMissing("Prefabs/CustomToastSupport");
        if (toast == null)
            return;
        toast.SetParent(GameUIController.Instance.UICanvas, keepWorldTransform: false);
        toast.Require<CustomToast>().Shown = CustomToast.Note.MessageSent;
    }

    private void AddButton(SceneObject first, string name)
    {
        var button = first.Copy(List);
        button.Name = name;
        button.Require("label").Require<TextView>().Text = name;
    }
}
