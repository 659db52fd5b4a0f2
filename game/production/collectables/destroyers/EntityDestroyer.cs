namespace Vantor.Game;

/// <summary>Something that the player buys and places, and that then clears what is around it for free and vanishes.</summary>
public class EntityDestroyer : EntityTemporary, IShopDescriptionProvider
{
    [Stored, Description("chooses what it clears")]
    IEntityDestroyer destroyLogic;

    [Stored, Description("the key of its text in the shop; left out, its name")]
    string customShopDescription = "";

    public static event Action<EntityDestroyer> OnPlaced;

    /// <summary>True while a destroyer collects its targets, so that no tool is shown at work.</summary>
    public static bool IsGoingOff { get; private set; }

    public IEntityDestroyer DestroyerLogic => destroyLogic;
    public bool IsPlaced { get; private set; }

    public override void OnBuild()
    {
        base.OnBuild();
        // A purchase makes what was bought permanent.
        IsTemporary = true;
        IsPlaced = true;
        // It is paid for but never saved, so it must have done its work before the payment is saved.
        Player.OnBeforeSave += GoOffBeforeSave;
        OnPlaced?.Invoke(this);
    }

    public override void Deinit()
    {
        base.Deinit();
        Player.OnBeforeSave -= GoOffBeforeSave;
    }

    public string GetCustomDescription() => (string.IsNullOrEmpty(customShopDescription) ? name : customShopDescription).Localize();

    /// <summary>Clears its targets and destroys itself. Its view decides when.</summary>
    public void CallOnDestroy()
    {
        if (destroyLogic == null || IsDestroyed)
            return;
        IsGoingOff = true;
        try
        {
            foreach (var entity in destroyLogic.GetEntities(this))
                if (entity is EntityCollectable collectable)
                    collectable.Collect(true);
                else
                    entity.Destroy();
        }
        finally
        {
            IsGoingOff = false;
        }
        Destroy();
    }

    void GoOffBeforeSave(Player player) => CallOnDestroy();
}
