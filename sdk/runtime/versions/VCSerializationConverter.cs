namespace Vantor.SDK;

/// <summary>Rewrites documents that were saved before a given version, before they are read.</summary>
public abstract class VCSerializationConverter : SceneComponent
{
    [Description("the version that brought the change")]
    public GameVersion TargetVersion;

    /// <summary>Whether the profile that is being loaded is from before the target version.</summary>
    protected bool IsTargetVersion => TargetVersion.IsReachedFrom(Player.Active.VersionLoaded);

    protected override void WhenEnabled() => Player.SerializationConverter += Convert;

    protected override void WhenDisabled() => Player.SerializationConverter -= Convert;

    /// <summary>Converts the two documents to the form that the component should read. Either may be null.</summary>
    protected virtual void CallVersionChanged(PlayerStoredBase _component, ref JsonObject _global, ref JsonObject _scene,
        PlayerStoredBase.SerializationSystem _systemInSave)
    {
    }

    void Convert(PlayerStoredBase component, ref JsonObject global, ref JsonObject scene, PlayerStoredBase.SerializationSystem system)
    {
        if (IsTargetVersion)
            CallVersionChanged(component, ref global, ref scene, system);
    }
}
