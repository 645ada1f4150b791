using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>For those who make screens: a button for each of them over the main scene, and one for a message.</summary>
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
                StackManager.instance.ShowMessage("txt_error", "msg_levelError", true);
                break;
            case "No internet":
                StackManager.instance.ShowMessage("txt_error", "msg_internet", false);
                break;
            case "Toast":
                var toast = StackManager.instance.SpawnPrefabFromResources("Prefabs/CustomToastSupport", false);
                if (toast == null) return;
                toast.SetParent(GameUIController.instance.UICanvas, keepWorldTransform: false);
                toast.Require<CustomToast>().messageContent = "support";
                break;
            case "Loading screen":
                GameUIController.instance.showLoadingHintScreen(2, FadeinLoading: true);
                break;
            default:
                StackManager.instance.SpawnUIScreen(button.Object.Name, doRequireLoading: true, 1);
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
