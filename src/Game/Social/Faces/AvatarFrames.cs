using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The faces among which players choose in <see cref="AvatarSelection"/>. The frame of avatar 7 is called "avatar_7".
/// </summary>
/// <param name="content">Holds the frames.</param>
/// <param name="template">Hidden among the frames, and copied for each face.</param>
internal sealed class AvatarFrames(SceneObject content, SceneObject template)
{
    private const string NamePrefix = "avatar_",
        Mark = "badge";

    /// <summary>Makes the frames, in place of those from the last time.</summary>
    internal void Create()
    {
        foreach (var old in content.Children.ToArray())
            if (old != template)
                EngineObject.Destroy(old);
        foreach (var avatar in PlayerAvatar.Choices)
        {
            var frame = template.Copy(content);
            frame.Name = NamePrefix + avatar.Id;
            frame.Require<ImageView>().Sprite = avatar.Sprite;
            frame.SetActive(true);
        }
    }

    internal static int IdOf(SceneObject frame) => frame.Name[NamePrefix.Length..].ToIntOrDefault(0);

    internal void MoveMark(int from, int to)
    {
        content.ShowPart($"{NamePrefix}{from}/{Mark}", false);
        content.ShowPart($"{NamePrefix}{to}/{Mark}", true);
    }
}
