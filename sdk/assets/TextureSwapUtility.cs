namespace Vantor.SDK;

/// <summary>
/// Assigns loaded textures to shared materials. A material gets its original texture back when its last owner releases it.
/// </summary>
public static class TextureSwapUtility
{
    public delegate void CompleteDelegate(bool success);

    static readonly Dictionary<Material, MaterialInfo> ModifiedMaterials = [];

    /// <summary>Loads the texture and shows it. The callback runs once and is told whether that succeeded.</summary>
    public static async void SwapTextureInMaterial(Material material, ContentReference<Texture> swapTo, CompleteDelegate onComplete)
    {
        if (swapTo.IsValid)
        {
            // The owner may have released the texture while the material still showed it.
            if (ModifiedMaterials.TryGetValue(material, out var known) && known.Shown == swapTo)
                known.Owners.Add(swapTo);
            onComplete?.Invoke(true);
            return;
        }
        var isSwapped = false;
        try
        {
            var loading = swapTo.Load();
            var texture = await loading.Task;
            if (texture != null)
            {
                UpdateInfo(material, swapTo, true).Show(material, texture, swapTo);
                isSwapped = true;
            }
            else if (loading.IsValid)
                throw loading.Error ?? new NullReferenceException("there is no texture");
        }
        catch (Exception e)
        {
            EngineLog.Error($"There was a problem during the swapping ({e.Message}).");
            // The next attempt must load anew.
            ExAddressableAssets.Release(swapTo);
        }
        onComplete?.Invoke(isSwapped);
    }

    public static void ReleaseTexture(Material material, ContentReference<Texture> swapTo)
    {
        if (!swapTo.IsValid)
            return;
        // A texture that the material still shows for other owners stays loaded until the material shows another one.
        if (UpdateInfo(material, swapTo, false).Shown != swapTo)
            ExAddressableAssets.Release(swapTo);
    }

    /// <summary>
    /// Records which references swap the material's texture. When none is left, the original texture is restored.
    /// </summary>
    public static MaterialInfo UpdateInfo(Material material, ContentReference<Texture> swapTo, bool isLoading)
    {
        if (!ModifiedMaterials.TryGetValue(material, out var info))
            ModifiedMaterials[material] = info = new MaterialInfo(material.MainTexture);
        if (isLoading)
            info.Owners.Add(swapTo);
        else
            info.Owners.Remove(swapTo);
        if (info.ReferenceCount < 1)
            info.Show(material, info.OriginalTexture, null);
        return info;
    }

    public class MaterialInfo(Texture original)
    {
        public readonly Texture OriginalTexture = original;

        /// <summary>The references whose texture was assigned to the material and has not been released.</summary>
        public readonly HashSet<ContentReference> Owners = [];

        public int ReferenceCount => Owners.Count;

        /// <summary>The reference whose texture the material shows, or null for its own texture.</summary>
        internal ContentReference<Texture> Shown { get; private set; }

        internal void Show(Material material, Texture texture, ContentReference<Texture> owner)
        {
            material.MainTexture = texture;
            var last = Shown;
            Shown = owner;
            if (last != null && last != owner && !Owners.Contains(last))
                ExAddressableAssets.Release(last);
        }
    }
}
