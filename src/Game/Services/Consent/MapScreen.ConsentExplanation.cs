using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A page on the map that explains what new players are asked to agree to. No template of this edition has it, and
/// nobody calls these methods.
/// </summary>
public partial class MapScreen
{
    public SceneObject? ConsentExplanation;

    public void OpenConsentExplanation()
    {
        if (ConsentExplanation == null)
            return;
        ConsentExplanation.ShowPart("MainContent/btn_Terms", true);
        ConsentExplanation.ShowPart("MainContent/Panel", false);
        ConsentExplanation.SetActive(true);
    }

    public void RemoveConsentExplanation()
    {
        if (ConsentExplanation != null)
            Destroy(ConsentExplanation);
    }

    public void SetMainContent()
    {
        if (Settings.GetInt(ConsentController.AgreedToAllKey) == 1)
            Show(MainMenuContent, true);
    }
}
