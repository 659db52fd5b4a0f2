namespace Vantor.SDK;

/// <summary>Asks the player to enlarge a full storage.</summary>
public class StorageExtendRequest : Request<StorageExtendRequest>
{
    static StorageExtendRequest() => RequestManager.RegisterHandler(new StorageHandleDefault());

    /// <summary>Null if no storage is too small.</summary>
    public PlayerItems.Storage Storage { get; private init; }

    public static StorageExtendRequest Create(PlayerItems.Storage storage) => new() { Storage = storage };

    public static StorageExtendRequest Create(IItem item) => Create(PlayerItems.Current.GetStorage(item.id));

    public static StorageExtendRequest Create(IEnumerable<IItem> items) => Create(PlayerItems.Current.GetStorageTight(items));

    /// <summary>Serves the request when no other handler does.</summary>
    public class StorageHandleDefault : IRequestHandler<StorageExtendRequest>
    {
        Delay.Priority IRegistrable.GetRegisterPriority => Delay.Priority.Minimum;

        public bool CanTakeRequest(StorageExtendRequest _request) => true;

        public Task TakeRequest(StorageExtendRequest _request)
        {
            _request.Storage?.RequestUpgrade();
            _request.Complete(_request.Storage == null ? RequestResult.Error : RequestResult.Success);
            return Task.CompletedTask;
        }
    }
}
