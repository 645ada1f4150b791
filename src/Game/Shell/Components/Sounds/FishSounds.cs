using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sound of a fish that jumps twice. For an animation that calls this at each jump; only the second is heard.
/// </summary>
public sealed class FishSounds : Component
{
    [Names(NameOf.Sound)]
    public string Clip = "";

    private int jumpCount;

    public void PlayFishSound()
    {
        // Only jumps that could be heard are counted.
        if (!AudioManager.IsSoundOn)
            return;
        jumpCount++;
        var isSecondJump = jumpCount % 2 == 0;
        if (isSecondJump)
            Object.PlaySound(Clip);
    }
}
