using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Steps that tweens and later routines call by name.</summary>
public partial class GamePlay
{
    /// <summary>The end of a candy's flight into another cell.</summary>
    public void DestroyCandiesForOneBlock(SceneObject? candy) => Destroy(candy);

    public IEnumerator<Wait> DestroyGameObject(SceneObject? obj, float delay)
    {
        yield return Wait.Seconds(delay);
        Destroy(obj);
    }

    public string ConvertStringArrayToStringJoin(string[] array) => string.Join(',', array);

    /// <summary>The counts of a colour diamond.</summary>
    public string ConvertStringArrayToStringJoin2(string[] array) => string.Join('@', array);
}
