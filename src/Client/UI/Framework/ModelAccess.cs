public static class ModelAccess
{
    extension<T>(T) where T : Vexal.UI.Model, new()
    {
        /// <summary>The single instance of a model, created on first access: <c>StoreModel.Instance</c>.</summary>
        public static T Instance => Vexal.UI.ModelCenter.Instance.GetModel<T>();
    }
}
