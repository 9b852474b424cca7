namespace Ostrel;

/// <summary>The root of the timing file.</summary>
[FromData]
public class WeaponMetaDataManager
{
    public WeaponMetaData[] weaponRoot;

    public static WeaponMetaDataManager createFormJson(string jsonData) => JsonMapper.ToObject<WeaponMetaDataManager>(jsonData);
}
