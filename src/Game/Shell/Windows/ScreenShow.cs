using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lists all screens for those who make them, with a button for each that opens it over the main scene. Messages and
/// loading screens have buttons, too.
/// </summary>
public sealed class ScreenShow : Component
{
    private const string Folder = "UIScreeens/";

    /// <summary>Filled with a copy of its first child for each screen.</summary>
    public SceneObject? List { get; set; }

    protected override void OnStart()
    {
        var first = List!.Children.First();
        foreach (var path in Templates.All.Where(path => path.StartsWith(Folder, StringComparison.OrdinalIgnoreCase)))
            AddButton(first, path[Folder.Length..]);
        AddButton(first, "Message");
        AddButton(first, "No internet");
        AddButton(first, "Toast");
        AddButton(first, "Loading screen");
        Destroy(first);
    }

    private void OnScreen(Button button)
    {
        switch (button.Object.Name)
        {
            case "Message":
                ScreenStack.Instance.ShowMessage("txt_error", "msg_levelError", true);
                break;
            case "No internet":
                ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", false);
                break;
            case "Toast":
                var toast = ScreenStack.Instance.SpawnTemplate("Prefabs/CustomToastSupport", false);
                if (toast == null)
                    return;
                toast.SetParent(GameUIController.Instance.UICanvas, keepWorldTransform: false);
                toast.Require<CustomToast>().Topic = "support";
                break;
            case "Loading screen":
                GameUIController.Instance.ShowLoadingHintScreen(2, fadesIn: true);
                break;
            default:
                ScreenStack.Instance.OpenScreen(button.Object.Name, requiresLoading: true, 1);
                break;
        }
    }

    private void AddButton(SceneObject first, string name)
    {
        var button = first.Copy(List);
        button.Name = name;
        button.Require("label").Require<TextView>().Text = name;
    }
}
