/// <summary>Keys of an item's individual data. Attribute ids and their values are in two lists of the same order.</summary>
public static class ItemUseDataKey
{
    public const int mapLoaction = 15, itemColor = 16, legendAttrID = 17, itemCount = 18, legendAttrValue = 19, cancelUseLimit = 20,
        outOfPrintAttrID = 21, outOfPrintAttrValue = 23, source = 24, wingMaterialItemID = 27, wingMaterialItemCount = 29, suiteLV = 30,
        dogzEquipPlus = 31, hasOpenCnt = 32, itemDecompound = 33, createItemLoginDay = 34, lastOpenItemLoginDay = 36, equipSkills = 37,
        runeLV = 38, birthChartLV = 40, wingProgressValue = 42, createTime = 44, totalTime = 48, auctionItemCreateTime = 50,
        shenAttrID = 51, xianAttrID = 53, jiAttrID = 55, shenAttrValue = 61, xianAttrValue = 63, jiAttrValue = 65,
        pet_NPCID = 200, pet_Skill = 201, pet_ClassLV = 202, pet_State = 204, pet_QualityLV = 206;
}
