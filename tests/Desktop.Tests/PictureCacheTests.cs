using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>What was drawn once is kept on the disk for the next start.</summary>
[Collection("content folder")]
public sealed class PictureCacheTests : PictureTest
{
    [Fact]
    public void Kept_pictures_come_back_whole_or_not_at_all()
    {
        var cache = new PictureCache(Folder);
        var bitmap = new Bitmap(30, 20, [.. Enumerable.Range(0, 30 * 20 * 4).Select(i => (byte)(i * 7))]);
        cache.Write("key", bitmap);
        Assert.Equal(bitmap.Pixels, cache.Read("key")!.Pixels);
        Assert.Null(cache.Read("other"));

        var file = Path.Combine(Folder, "key");
        var good = File.ReadAllBytes(file);
        for (var at = 0; at < good.Length; at += 5)
        {
            var bad = (byte[])good.Clone();
            bad[at] ^= 0x55;
            Damage(bad);
            Damage(good[..at]);
        }

        // No damage lasts.
        File.WriteAllBytes(file, good);
        Assert.Equal(bitmap.Pixels, cache.Read("key")!.Pixels);

        // Some bits mean nothing: what comes back must be right, if anything does.
        void Damage(byte[] bytes)
        {
            File.WriteAllBytes(file, bytes);
            if (cache.Read("key") is { } read)
                Assert.Equal(bitmap.Pixels, read.Pixels);
        }
    }
}
