namespace Vantor.SDK;

/// <summary>A store behind <see cref="PlayerPrefs"/>.</summary>
public abstract class PlayerPrefsWrapper
{
    /// <summary>Names the kind of store.</summary>
    public abstract string GetKey { get; }

    public abstract string GetString(string pName);

    public abstract void SetString(string pKey, string pValue);

    /// <summary>Writes the values to persistent storage.</summary>
    public virtual void Save() { }

    public abstract bool HasKey(string pKey);

    public abstract int GetInt(string pName);

    public abstract void SetInt(string pKey, int pValue);

    public virtual void Init() { }

    /// <summary>Accepts values from a remote store, if this store mirrors one.</summary>
    public virtual void SetData(string pData) => EngineLog.Error("PlayerPrefs Data receive not supported");

    public virtual bool Initialized() => true;

    public abstract void DeleteAll();

    public abstract void DeleteKey(string pName);
}
