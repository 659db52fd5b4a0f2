namespace Vantor.SDK;

/// <summary>One picture of a promoted game, and its file in the cache.</summary>
public abstract class LoadedBase : ISerializable<JsonObject>
{
    const int LongestUnusableFile = 3000;

    /// <summary>0 removes the picture; any other value keeps it.</summary>
    public byte Percent;
    public byte Active;

    /// <summary>The file code, which names the cache file.</summary>
    public string Name;
    public string RealURL;
    public int Width, Height;
    public PromoType PromoType;

    /// <summary>The length of the cache file, or -1 while it is not measured.</summary>
    protected long _storedLen = -1;

    public static string BasePath => AppFiles.DataFolder + "/Loaded/Tarnel/";

    public virtual string FileName => Name + ".ra2";
    public string FullPath => BasePath + FileName;

    /// <summary>Whether the cache holds the picture. A file that was found is measured only once.</summary>
    public bool IsLoaded
    {
        get
        {
            try
            {
                if (_storedLen < 1)
                    _storedLen = AppFiles.Length(FullPath);
            }
            catch (Exception e)
            {
                EngineLog.Error(e.Message);
            }
            return _storedLen > LongestUnusableFile;
        }
    }

    public virtual void Delete()
    {
        _storedLen = -1;
        try
        {
            if (!System.IO.File.Exists(FullPath))
                return;
            System.IO.File.Delete(FullPath);
            BannerRouter.LogIt("file deleted" + FullPath);
        }
        catch (Exception)
        {
            BannerRouter.LogIt("Error: Cant delete file " + FullPath);
        }
    }

    public JsonObject Serialize() => new()
    {
        ["w"] = Width, ["h"] = Height, ["filecode"] = Name, ["active"] = Active, ["percent"] = Percent, ["type"] = ((int)PromoType).ToString(),
        ["format"] = "jpg", ["url"] = RealURL,
    };

    public void Deserialize(JsonObject entry)
    {
        entry.Get("w", ref Width);
        entry.Get("h", ref Height);
        (Name, RealURL) = (entry.Get<string>("filecode"), entry.Get<string>("url"));
        (Active, Percent) = (entry.Get<byte>("active"), entry.Get<byte>("percent"));
        PromoType = entry.Get<string>("type") switch { "1" => PromoType.Icon, "2" => PromoType.Portrait, _ => PromoType.Landscape };
    }
}
