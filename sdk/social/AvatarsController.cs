namespace Vantor.SDK;

/// <summary>Loads the server's portraits once in a run, and keeps each as a file for later runs.</summary>
public static class AvatarsController
{
    public static readonly string DEFAULT_AVATAR = "0";

    const int LeastHeight = 5;

    static readonly List<Texture> avatars = [];
    static Task avatarsLoading;

    /// <summary>Raised when a load has gone through all names of the server's list.</summary>
    public static event Action OnIndexComplete;

    public static string BasePath => AppFiles.DataFolder + "/Loaded/Avatars/";

    /// <summary>Loads the list unless it is loaded. Callers that come during a load wait for that one.</summary>
    public static Task SaveAvatars() =>
        avatarsLoading is { IsCompleted: false } ? avatarsLoading : avatars.Count > 0 ? Task.CompletedTask : avatarsLoading = LoadList();

    /// <summary>The pictures in the server's order, each named like its portrait.</summary>
    public static async Task<List<Texture>> GetAvatars(bool force = false)
    {
        await SaveAvatars();
        return avatars;
    }

    /// <summary>The picture of that name, else the default one.</summary>
    public static async Task<Texture> GetAvatar(string name)
    {
        await SaveAvatars();
        return FindAvatar(name);
    }

    /// <summary>Like <see cref="GetAvatar"/>, among the pictures that are loaded now.</summary>
    internal static Texture FindAvatar(string name)
    {
        if (avatars.FindLast(picture => picture.ObjectName == name) is { } found)
            return found;
        if (NetworkConfig.DefaultAvatar == null)
            EngineLog.Error("Default avatar not available");
        return NetworkConfig.DefaultAvatar;
    }

    /// <summary>Returns null when the file holds no usable picture.</summary>
    public static async Task<Texture> LoadAvatar(string path)
    {
        var picture = await FileController.GetTextureAsync(path);
        if (picture.Height >= LeastHeight)
            return picture;
        EngineObject.Destroy(picture);
        return null;
    }

    static async Task LoadList()
    {
        if (await NetworkManager.Request<AvatarsDTO>("ware/avatars", pGetRequest: true) is not { avatars.Length: > 0 } list)
            return;
        foreach (var name in list.avatars)
        {
            if (App.IsQuitting)
                return;
            // The name becomes part of a path.
            if (!AppFiles.IsPlainName(name))
                continue;
            try
            {
                await LoadPicture(name, list.url);
            }
            catch (Exception e)
            {
                EngineLog.Error($"The portrait {name} could not be loaded or kept: {e.Message}");
            }
        }
        OnIndexComplete.Execute();
    }

    static async Task LoadPicture(string name, string address)
    {
        var path = $"{BasePath}{name}.png";
        var picture = await LoadAvatar(path);
        var isCached = picture != null;
        if (!isCached)
            picture = await NetworkManager.GetTextureFromUrl(address?.Replace("{0}", StringUtils.EscapeURL(name)) ?? "");
        if (picture == null)
            return;
        picture.ObjectName = name;
        avatars.Add(picture);
        if (!isCached)
            await FileController.SaveTextureAsPng(picture, path);
    }
}
