namespace Ostrel.Game;

/// <summary>
/// Loads one more bundle beside the game, and the assets in it. Whoever wants it after that shares what is there. Ask <see cref="isDone"/>
/// once a frame, then for the asset.
/// </summary>
public sealed class AssetBundleLoader : IDisposable
{
    private readonly string bundle_name_;
    private Bundle? bundle_handler_;
    private Engine.Request<Bundle>? bundle_request_;

    /// <summary>The bundles that are loaded, by their names.</summary>
    public sealed class BundleHandlerManager
    {
        private readonly Dictionary<string, Bundle> bundles_ = [];

        public static BundleHandlerManager Instance { get; } = new();

        public bool isExisted(string name) => getBundleHandler(name) != null;

        public Bundle? getBundleHandler(string name) => bundles_.GetValueOrDefault(name);

        public void collectHandler(string name, Bundle? bundle)
        {
            if (!string.IsNullOrEmpty(name) && bundle != null)
            {
                bundles_[name] = bundle;
            }
        }

        public void cleanup()
        {
            foreach (var bundle in bundles_.Values)
            {
                bundle.Unload();
            }

            bundles_.Clear();
        }
    }

    public AssetBundleLoader(string bundleName)
    {
        bundle_name_ = bundleName;
        bundle_handler_ = BundleHandlerManager.Instance.getBundleHandler(bundleName);
        if (bundle_handler_ == null && !string.IsNullOrEmpty(bundleName))
        {
            bundle_request_ = Bundle.LoadLater(bundleName);
        }
    }

    /// <summary>Also true when the bundle can't be loaded.</summary>
    public bool isDone
    {
        get
        {
            if (bundle_handler_ == null && bundle_request_?.Done == true && !BundleHandlerManager.Instance.isExisted(bundle_name_))
            {
                BundleHandlerManager.Instance.collectHandler(bundle_name_, bundle_request_.Result);
            }

            return bundle_handler_ != null || bundle_request_?.Done == true;
        }
    }

    /// <summary>None as long as the bundle isn't there.</summary>
    public Engine.Request<T>? loadResource<T>(string resName) where T : class
    {
        bundle_handler_ ??= isDone ? BundleHandlerManager.Instance.getBundleHandler(bundle_name_) : null;
        return bundle_handler_?.GetLater<T>(resName);
    }

    /// <summary>The bundle stays for others.</summary>
    public void Dispose() => (bundle_handler_, bundle_request_) = (null, null);
}
