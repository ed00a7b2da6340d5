-- The first script. What others rely on at once belongs here.
function LaunchStart()
    SkillMatchModel = require 'model.SkillMatch'
    PetHorseAwakingModel = require 'model.PetHorseAwaking'
    LogBook.Info('Scripts started')
end
